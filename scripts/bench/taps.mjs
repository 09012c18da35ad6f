// From a tap to the finished screen: every screen of the app, opened on a second visit.
import { readdirSync } from 'node:fs'
import { screens } from '../screens.mjs'

/** Who opens a screen, where it has more to show to others than to the usual member. */
const members = {
  10000304: 'cubeCenter salesAnalysis clinetAnalysis agentAnalysis agentAmount personalBill achieveStats commodityAnalysis consumptionAnalysis',
  10000001: 'releaseCourse businessSchool materialAudit materialAuditSingle material addgoods publishMaterial anncAdd messageZongdai assess',
  10000018: 'verifyinfoTedai verifyinfoZongdai',
  10000027: 'addTonly',
}
const usual = '10000002'
export const memberOf = ({ name }) => Object.keys(members).find((id) => members[id].split(' ').includes(name)) ?? usual

/** What stands in the address of a screen that shows one thing of many. */
const addresses = `
  luckyWheels?id=601&fromId=10000002 speech?id=1&activityId=601 luckyDraw?id=57 luckyGridDraw?id=58 winningRecord?activityId=57 moreChance?activityId=57
  deliveryAddress?winningRecordId=1&prizeType=5 stockView?id=1001 salesIncentive?id=51 investmentIncentive?id=59 orderList?id=501 applyInvoice?id=501
  answers?id=55 answerRank?activityId=55 answerRecord?activityId=55 answering?activityId=55 helpAnswerCustoms?activityId=55&sharePeopleId=10000003
  helpAnawer?activityId=55&id=1&sharePeopleId=10000003 clearance?activityId=55 courseView?id=101 course?typeId=101 trainingDetail?id=1 courseList?id=1
  courseSelect2?id=4 searchResult?keyword=水 releaseCourse?typeId=101 select?id=1 courseDetail?id=101 materialSearchList?searchWords=桃
  moreMaterials?materialGroupId=1 materialAuditSingle?materialId=1&isAudit=true goodsList?id=1 materialSelect?selectMode=true
  house?id=1&goodsCategoryId=1 push?applyId=E10000013 transferDetail?transferId=9001&id=5 membershipPayment?applyId=E10000013 applyReback?id=7
  refundNotice?id=7 customerInfo?peopleId=10000003 annualAccount?peopleId=10000002 editConsumer?id=1 consumerExpenseStatic?id=1 consumerStatement?id=1
  workbenchCuList?searchObject=1&tableType=1 traceability?goodsId=1001 signInCommunity?uniqueCode=c-2025-06 themeCenter?id=37 themePhlist?rankingPkId=1
  explosiveShare?id=1 newGoodsSearch?searchWords=桃 subAccountManage?peopleId=10000010 wtj?orderNo=250614100436 lpj?orderNo=250611100402 lpjDetail?id=8001
  pay?orderAmount=36.5&goodsDesc=水蜜桃&outTradeNo=T9 billpayView?id=801 servicepay?orderAmount=365.00&goodsDesc=年卡&outTradeNo=T9
  onlinePaymentView?goodsDesc=水蜜桃&orderAmount=41.2&orderCount=1&goodsPieces=2 receiveCoupon?couponId=1 refundPaidList?day=2025-06-18
  distributionEarning?timeFrom=2025-06-01&timeTo=2025-06-18 retailEarning?timeFrom=2025-06-01&timeTo=2025-06-18
  offersRewards?timeFrom=2025-06-01&timeTo=2025-06-18 rewardWithdrawal?accountFee=300&withdrawFee=300 withdrawalPrompt?payStatus=1 publish?id=1001
  addCate?id=23 freight?goodsId=1001 publishPeriodic?copyId=3001 publishGroup?id=4001 previewGroup?id=4001 preview?id=1001 previewMulti?id=2001
  previewPeriodic?id=3001 import?id=1001&goodsType=1 reward?activityId=51&id=1008 logisticsApply?id=1201&goodsType=1 goodsDetail?id=1001&goodsType=1
  orderDetailView?orderNo=250618100537&peopleId=10000002 orderReceipt?orderNo=250611100402&peopleId=10000002 query?peopleId=10000002
  newQuery?peopleId=10000002 queryOrderDetail?orderNo=250611100402&peopleId=10000002 logisticsDetail?orderNo=250611100402
  myOrder?peopleId=10000002&keyword=13800000001 orderSearch?peopleId=10000002 subTeamView?parentId=10000003 memberDetailById?peopleApplyId=1
  upgradeDetail?peopleId=10000003 selectCard?id=7 paySuccess?orderAmount=99&discount=3 withdrawalSuccess?amount=100 updateAddress?id=1 loginByApple?appleUserId=1`.trim().split(/\s+/)
export const addressOf = ({ path }) => `/${addresses.find((address) => address.startsWith(`${path.slice(1)}?`)) ?? path.slice(1)}`

/** Keeps the time of the last thing that was painted anew: text, elements or pictures. */
function notePaints() {
  const note = () => requestAnimationFrame(() => setTimeout(() => (window.paintedAt = performance.now())))
  new MutationObserver(note).observe(document, { childList: true, characterData: true, subtree: true })
  document.addEventListener('load', note, true)
}

/** Goes to an address. A result opens for nobody who hasn't come to it inside the app. */
export function go({ address, isResult }) {
  const now = performance.now()
  if (isResult) {
    history.pushState({ ...history.state, position: history.state.position + 1, isStep: true }, '', `#${address}`)
    dispatchEvent(new PopStateEvent('popstate', { state: history.state }))
  } else location.hash = address
  return now
}

/** Opens the screens whose words hold `word`, one after the other; ms for each, or why there are none. */
export async function tapTimes(browser, { url, sandbox }, word) {
  // the one that signs the member out comes last
  const wanted = screens(word).toSorted((one, other) => Number(one.name === 'clearCache') - Number(other.name === 'clearCache'))
  const times = []
  for (const member of new Set(wanted.map(memberOf))) {
    const context = await browser.newContext({ viewport: { width: 375, height: 812 }, deviceScaleFactor: 2, hasTouch: true, isMobile: true, locale: 'zh-CN' })
    const page = await context.newPage()
    await page.addInitScript((login) => Object.assign(localStorage, login), sandbox.signIn(Number(member)))
    await page.addInitScript(notePaints)
    const underWay = new Set()
    page.on('request', (request) => underWay.add(request))
    for (const end of ['requestfinished', 'requestfailed']) page.on(end, (request) => underWay.delete(request))
    /** nothing to load and nothing to compute, three times in a row */
    const calm = async () => {
      const until = Date.now() + 10_000
      for (let quiet = 0; quiet < 3 && Date.now() < until; quiet = underWay.size ? 0 : quiet + 1) {
        await page.waitForTimeout(50)
        await page.evaluate(() => new Promise(requestAnimationFrame))
      }
    }

    // the first visit has left the app's scripts on the phone
    await page.goto(url)
    await page.evaluate((files) => Promise.all(files.map((file) => fetch(`assets/${file}`).then((reply) => reply.text()))), readdirSync('dist/assets'))
    await page.reload()
    await calm()
    const tools = await context.newCDPSession(page)
    await tools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    for (const screen of wanted.filter((one) => memberOf(one) === member)) {
      const tappedAt = await page.evaluate(go, { address: addressOf(screen), isResult: screen.isResult })
      await calm()
      const { at, paintedAt } = await page.evaluate(() => ({ at: decodeURIComponent(location.hash), paintedAt: window.paintedAt }))
      const isOpen = at.startsWith(`#${screen.path}`)
      times.push({ name: screen.name, ms: isOpen ? paintedAt - tappedAt : undefined, at })
    }
    await context.close()
  }
  return times
}
