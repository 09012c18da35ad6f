import type { World } from '..'
import { dayFrom, stamp } from '../calendar'
import { member, type Address, type Member } from './member'

export const root = 10000000
export const mainDistributor = 10000002

const home: Address = {
  id: 1, receiver: '林晓芸', phone: '13810000002', province: '浙江省', city: '杭州市', area: '余杭区',
  provinceCode: '330000', cityCode: '330100', areaCode: '330110', address: '良渚街道玉鸟路8号2幢301室',
}

/** The members worth signing in as: each of them is special in one way. */
export function knownMembers(world: World): Member[] {
  const staff = { level: 1, parentId: 0, referrerId: null, wallet: 0, buriedPointFlag: false, applyTime: '2018-06-01 09:00:00' } as const
  const distributor = { level: 2, parentId: root, payFlag: 1, referrerId: null } as const
  /** somebody who isn't a shopkeeper yet */
  const applicant = { applyTime: '', wallet: 0, identity: null } as const

  return [
    member(root, 'Velmora平台', { ...staff, special: 'the platform itself, root of the member tree' }),
    member(10000001, '方敏', { ...staff, parentId: root, special: 'platform staff' }),
    member(mainDistributor, '林记鲜果', {
      ...distributor,
      applyTime: '2021-03-12 09:30:00', weixinNo: 'linji_fruit', fruitConsultant: true, receiving: home,
      identity: { realName: '林晓芸', idType: 1, idNo: '33019919860314002X' },
      special: 'distributor with every step done, 47 shopkeepers and orders in every status',
    }),

    member(10000003, '张秀兰', {
      applyTime: '2022-04-18 14:05:00',
      special: 'shopkeeper who submits orders to the distributor',
    }),
    member(10000004, '周记水果', {
      applyTime: '2024-09-01 08:00:00', payFlag: 1, weixinNo: 'zhouji888',
      identity: { realName: '周建平', idType: 1, idNo: '330199197911024413' },
      special: 'shopkeeper who pays orders alone; joined after 2024-08-31',
    }),
    member(10000005, '城南鲜果店老李家水果蔬菜批发零售', {
      memberDeadline: stamp(dayFrom(world, 92, '23:59:59')), applyTime: stamp(dayFrom(world, -273, '11:20')),
      identity: { realName: '李国强', idType: 1, idNo: '330199197506083313' },
      special: 'intern shopkeeper (year card), with a long name',
    }),
    member(10000006, '何晓燕', {
      isPromoteApply: true, payFlag: 1, applyTime: stamp(dayFrom(world, -20, '10:00')), special: 'trial member',
    }),
    member(10000007, '沈佳', {
      isPromotePayApply: true, payFlag: 1, applyTime: stamp(dayFrom(world, -12, '16:40')), special: 'paid experience member',
    }),

    member(10000008, '北仓果行', {
      ...distributor, applyTime: '2020-11-02 10:00:00', wallet: 2,
      identity: { realName: '吴海峰', idType: 1, idNo: '320199198001127731' },
      special: 'second distributor; the wallet contract is still to be signed',
    }),
    member(10000009, '林记二店', {
      ...distributor, parentId: mainDistributor, payFlag: 0, applyTime: '2023-09-15 09:00:00',
      special: 'distributor below another one: submits orders, and pays for none',
    }),
    member(10000010, '林记仓管小陈', {
      ...distributor, parentId: mainDistributor, subId: '10000010', payFlag: 0, applyTime: '2024-02-20 09:00:00',
      special: 'sub-account of the distributor',
    }),

    member(10000011, '许婷', {
      ...applicant, level: null, identity: { realName: '许婷', idType: 1, idNo: '330199199306120019' }, special: 'application under review',
    }),
    member(10000012, '郑伟', {
      ...applicant, level: null, special: "applies by the invitation of a member's shop",
    }),
    member(10000013, '冯丽', {
      ...applicant, level: null, special: 'has to fill in the entry application',
    }),
    member(10000014, '蒋文', {
      ...applicant, level: null, special: 'has to fill in the year-card application',
    }),
    member(10000015, '唐慧', {
      ...applicant, level: null, parentId: root, identity: { realName: '唐慧', idType: 1, idNo: '330199199001010011' },
      special: 'applies to the platform to become a distributor',
    }),
    member(10000016, '韩雪', { phone: '', steps: { toBind: true }, special: 'has to bind a phone' }),
    member(10000017, '曹磊', { steps: { toPromise: true }, special: 'has to accept the platform statement' }),
    member(10000018, '彭娟', { steps: { toAgreement: true }, special: 'has to sign the user agreement' }),
    member(10000019, '董洁', { steps: { toFundTrusteeship: true }, special: 'has to sign the fund entrustment' }),

    member(10000020, '潘家小院', { payFlag: 1, special: 'owes the platform money' }),
    member(10000021, '田甜', { identity: null, wallet: 0, special: 'without identity, so the wallet stays closed' }),
    member(10000022, '袁梅', { weixinNo: '', special: 'without messenger number: is asked for it' }),
    member(10000023, '路人小夏', {
      ...applicant, level: null, parentId: root, referrerId: null, special: 'signed in, but no member at all',
    }),
    member(10000024, '丁师傅鲜果', { applyTime: '2024-08-31 23:59:59', special: 'joined in the last second of the old rules' }),
    member(10000025, '任阿姨菜篮子', { applyTime: '2024-09-01 00:00:00', special: 'joined in the first second of the new rules' }),
    member(10000026, '橙子妈妈鲜果', {
      payFlag: 1, special: 'orders that hang together, one ordered ahead, one whose goods are off sale',
    }),
    member(10000027, '安娜果铺', {
      parentId: 10000008, referrerId: 10000008, wallet: 0, identity: { realName: 'ANNA WEBER', idType: 4, idNo: 'C01X00T47' },
      special: 'has a passport and no wallet yet, which a bank card opens',
    }),
    member(10000028, '顾阿婆蔬果', { parentId: 10000008, referrerId: 10000008, wallet: 0, special: 'has an identity card and no wallet yet' }),
    member(10000029, '阿明果摊', { parentId: 10000008, referrerId: 10000008, walletPhone: '', special: 'no phone is bound to the wallet' }),
    member(10000038, '施雨', {
      ...applicant, level: null, identity: { realName: '施雨', idType: 1, idNo: '33019919950823003X' },
      special: 'waits until the referrer has vouched for the year card',
    }),
    member(10000030, '小林', { parentId: 10000008, referrerId: null, special: 'asks to become a sub-account of the distributor' }),
  ]
}
