/** A question as the bank keeps it. 1: one answer, 2: right or wrong, 3: several answers. */
export interface Question {
  questionContent: string
  questionType: 1 | 2 | 3
  questionOption: { key: string; value: string }[]
  rightAnswer: string
}

const question = (questionType: 1 | 3, questionContent: string, options: string, rightAnswer: string): Question => ({
  questionContent, questionType, rightAnswer,
  questionOption: options.split('|').map((value, i) => ({ key: 'ABCD'[i]!, value })),
})
const one = (content: string, options: string, right: string) => question(1, content, options, right)
const several = (content: string, options: string, right: string) => question(3, content, options, right)
const judge = (questionContent: string, isRight: boolean): Question => ({
  questionContent, questionType: 2, rightAnswer: isRight ? 'A' : 'B',
  questionOption: [{ key: 'A', value: '正确' }, { key: 'B', value: '错误' }],
})

export const questionBank: Question[] = [
  one('水蜜桃签收后，怎样保存最好？', '常温阴凉处，两天内吃完|冷冻保存|放在阳光下催熟|用水洗净后装袋密封', 'A'),
  several('顾客收到坏果，理赔要提交什么？', '坏果和运单号在一张照片里|顾客的身份证|坏果的数量|顾客的银行卡号', 'AC'),
  one('预售商品的发货时间以什么为准？', '顾客的要求|商品页上的预计发货日期|付款后一小时|掌柜自己决定', 'B'),
  one('坏果最晚在签收后多久内申请理赔？', '48小时|一个月|半年|没有期限', 'A'),
  judge('掌柜可以把顾客的电话号码发到群里。', false),
  several('新掌柜入驻后，经销商应该帮助做什么？', '熟悉下单流程|代替掌柜付款|讲解理赔规则|代管掌柜的密码', 'AC'),
  one('顾客地址写错，订单还没有发货，怎么办？', '等包裹退回|取消或退款后，用对的地址重新下单|让顾客自己联系快递|先发出去再说', 'B'),
  judge('榴莲的开裂不影响食用时，不属于坏果。', true),
  one('哪种水果适合催熟后再吃？', '草莓|猕猴桃|葡萄|樱桃', 'B'),
  several('发朋友圈推荐商品时，哪些做法是对的？', '使用素材库的实拍图|夸大功效|写明发货时间|盗用别人的照片', 'AC'),
  one('顾客问为什么物流两天没有更新，先做什么？', '查询运单号|让顾客再等一周|直接退款|不回复', 'A'),
  judge('冷链商品签收后应尽快放进冰箱。', true),
  one('向顾客卖平台的商品，价格怎么定？', '比零售价低，卖得快|按平台建议的零售价|由顾客决定|每天随意调整', 'B'),
  several('哪些地区下单前要先确认能否配送？', '偏远地区|有疫情或灾害的地区|同城|所有省会城市', 'AB'),
  one('批量导入订单时，每行一定要有什么？', '收货人、电话和地址|顾客的生日|顾客的照片|发票抬头', 'A'),
  judge('同一个坏果可以申请两次理赔。', false),
  one('车厘子“JJ”表示什么？', '产地|果径大小|甜度|采摘日期', 'B'),
  several('怎样帮助沉睡的掌柜重新开单？', '了解困难|介绍当季商品|每天催促十次|替其下单', 'AB'),
  one('顾客要求开发票，应当怎么做？', '拒绝|在“发票”中提交申请|让顾客去超市开|手写一张', 'B'),
  judge('经销商应当为团队掌柜的售后提供帮助。', true),
  one('芒果表面有少量黑点，切开完好，属于什么？', '坏果|正常的糖斑|农药残留|冻伤', 'B'),
  several('哪些信息不应该向别人透露？', '支付密码|短信验证码|商品的产地|活动时间', 'AB'),
  one('顾客付款后要取消，订单还没有导出，怎么办？', '申请退款|无法取消|等签收后拒收|换成别的商品', 'A'),
  judge('只要顾客满意，就可以私下承诺平台没有的赔付。', false),
]
