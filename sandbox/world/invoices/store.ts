import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { afterSales } from '../aftersale/store'
import { hoursAfter, stamp } from '../calendar'
import { mainDistributor, people, teamLeader } from '../people'
import { orders } from '../orders/store'
import { picture } from '../pictures'
import { uploads } from '../uploads'
import { sum } from '../money/amounts'
import { amountDue } from './amounts'
import { pdf } from './pdf'

/** As an application names them; what its kind has no use for stays out. */
export type Title = Partial<Record<
  | 'companyTitleType' | 'companyName' | 'companyTaxNo' | 'companyAddress' | 'companyMobile' | 'bankName' | 'bankAccount' | 'entRemarks'
  | 'receiveEmail' | 'receiveMobile' | 'receiveName' | 'receiveAddress' | 'receiveAddressDetail',
  string
>>

export interface Invoice extends Title {
  id: number
  peopleId: number
  billType: 1 | 2
  /** 1 filed, 3 issued, 5 void, 7 to be made void, 8 refused */
  billStatus: number
  applyTime: string
  /** what had come back for claims by then isn't in it; as long as it is only filed, that is when it was filed */
  countedTo?: string
  /** when it was asked to be made void */
  voidTime?: string
  taxamt: number
  orderNos: string[]
  refuseReason: string
  billPdf: string
  billUrl: string
}

export interface Qualification {
  id: number
  peopleId: number
  companyName: string
  companyTaxNo: string
  companyAddress: string
  companyMobile: string
  bankName: string
  bankAccount: string
  businessLicense: string
  taxpayerCertificate: string
  /** 1 pending, 2 approved, 3 rejected */
  auditStatus: 1 | 2 | 3
  remarks: string
  filed: string
  receiveName?: string
  receiveMobile?: string
  receiveAddress?: string
  receiveAddressDetail?: string
  provinceCode?: string
  cityCode?: string
  areaCode?: string
}

const company = (
  companyName: string, companyTaxNo: string, companyAddress = '浙江省杭州市余杭区良渚街道玉鸟路8号', companyMobile = '0571-88960018',
  bankName = '中国农业银行杭州良渚支行', bankAccount = '19045101040012345',
) => ({ companyName, companyTaxNo, companyAddress, companyMobile, bankName, bankAccount })
/** companies that the tax office knows */
export const register = [
  company('杭州林记果品有限公司', '91330110MA2KJ8XW31'),
  company('杭州良渚鲜果配送有限公司', '91330110MA2B07KH5T'),
  company('合肥徽果农产品有限公司', '91340111MA2N9E4R6U', '安徽省合肥市包河区徽州大道618号', '0551-63450018', '徽商银行合肥包河支行', '1023701021000418866'),
  company('杭州临平周记水果店', '92330113MA2CE1QY7X', '浙江省杭州市临平区南苑街道人民大道96号', '0571-86230418', '中国工商银行杭州临平支行', '1202087609900136258'),
  company('苏州北仓果品有限公司', '91320508MA1X7K3D5P', '江苏省苏州市姑苏区娄门路218号', '0512-67270018', '中国建设银行苏州娄门支行', '32250198823600001187'),
]
/** whose each of them is; whoever has none is invoiced as a person */
const companies: Partial<Record<number, number>> = { [mainDistributor]: 0, [teamLeader]: 2, 10000004: 3, 10000008: 4 }

/** Applications for invoices, and the companies' qualifications for those that name the tax. */
export const invoices = room((world) => {
  const all: Invoice[] = []
  const qualifications = pastQualifications(world)
  let newest = 900

  function add(one: Omit<Invoice, 'id' | 'refuseReason' | 'billPdf' | 'billUrl'> & Partial<Invoice>): Invoice {
    const invoice = { refuseReason: '', billPdf: '', billUrl: '', ...one, id: ++newest }
    all.push(invoice)
    return invoice
  }
  function issue(one: Invoice) {
    one.billStatus = 3
    const key = `bill/${one.id}.pdf`
    uploads(world).set(key, { type: 'application/pdf', bytes: pdf([`Invoice ${one.id}`, one.companyTaxNo ?? '', `CNY ${one.taxamt}`, one.applyTime]) })
    one.billPdf = picture(key)
  }

  // orders that were invoiced by now, a few to an application, on the morning a week after they had left
  const asked = (sendTime: string) => stamp(hoursAfter(`${sendTime.slice(0, 10)} 08:${sendTime.slice(14)}`, 168))
  const payers = new Map<number, string[]>()
  for (const one of orders(world).past())
    if (one.stage === 'shipped' && one.id % 7 === 0 && one.payment && asked(one.sendTime) <= stamp(world.now()) && amountDue(world, one, asked(one.sendTime)).due > 0)
      payers.set(one.payment.peopleId, [...(payers.get(one.payment.peopleId) ?? []), one.orderNo])
  for (const [peopleId, orderNos] of payers)
    for (let i = Math.floor((orderNos.length - 1) / 8); i >= 0; i--) {
      const covered = orderNos.slice(i * 8, i * 8 + 8)
      const found = covered.map((orderNo) => orders(world).find(orderNo)!)
      const applyTime = asked(found.map(({ sendTime }) => sendTime).sort().at(-1)!)
      const taxamt = sum(...found.map((one) => amountDue(world, one, applyTime).due))
      const own = register[companies[peopleId] ?? -1]
      const title = own ? { ...own, companyTitleType: '1' } : { companyTitleType: '2', companyName: people(world).get(peopleId).identity?.realName ?? '' }
      issue(add({
        peopleId, billType: 1, billStatus: 1, applyTime, taxamt, orderNos: covered,
        ...title, receiveEmail: `${peopleId}@mail.test`, receiveMobile: people(world).get(peopleId).phone,
      }))
    }

  /** Whoever decides needs a day, and waits for the end of claims that were there by then: what they bring back isn't invoiced. */
  function decide(one: Invoice) {
    const due = stamp(hoursAfter(one.applyTime, 20))
    const covered = one.orderNos.flatMap((orderNo) => orders(world).find(orderNo) ?? [])
    const claims = covered.flatMap((order) => afterSales(world).ofOrder(order)).filter(({ commitTime }) => commitTime <= due)
    if (due > stamp(world.now()) || !covered.length || claims.some(({ state }) => state === 'open')) return
    const countedTo = [due, ...claims.map(({ endTime }) => endTime)].sort().at(-1)!
    const dueBy = (by: string) => sum(...covered.map((order) => amountDue(world, order, by).due))
    Object.assign(one, { countedTo, taxamt: sum(one.taxamt, dueBy(countedTo), -dueBy(one.applyTime)) })
    if (one.taxamt > 0) issue(one)
    else Object.assign(one, { billStatus: 8, refuseReason: '订单金额已全部退回，无需开票' })
  }
  function letTimePass() {
    const isDue = (time = '') => hoursAfter(time, 20) <= world.now()
    for (const one of all) {
      if (one.billStatus === 1) decide(one)
      if (one.billStatus === 7 && isDue(one.voidTime)) one.billStatus = 5
    }
    for (const one of qualifications) if (one.auditStatus === 1 && isDue(one.filed)) one.auditStatus = 2
  }

  return {
    /** newest first */
    of(peopleId: number) {
      letTimePass()
      return all.filter((one) => one.peopleId === peopleId).sort((a, b) => (a.applyTime < b.applyTime ? 1 : -1))
    },
    get(peopleId: number, id: unknown): Invoice {
      letTimePass()
      const found = all.find((one) => one.id === Number(id) && one.peopleId === peopleId)
      if (!found) throw new Refusal('E004', '开票记录不存在')
      return found
    },
    add,
    issue,
    refuse: (one: Invoice, refuseReason: string) => void Object.assign(one, { billStatus: 8, refuseReason }),
    /** the orders that are invoiced, or about to be; what was refused or made void frees its own */
    covered() {
      letTimePass()
      return new Set(all.filter((one) => ![5, 8].includes(one.billStatus)).flatMap((one) => one.orderNos))
    },

    qualificationOf(peopleId: number) {
      letTimePass()
      return qualifications.find((one) => one.peopleId === peopleId)
    },
    file(peopleId: number, form: Partial<Qualification>) {
      const found = qualifications.find((one) => one.peopleId === peopleId)
      if (found && Number(form.id) !== found.id) throw new Refusal('E001', '您已提交过增票资质')
      const one = { ...(found ?? { id: 1 + Math.max(0, ...qualifications.map(({ id }) => id)) }), ...form, peopleId, auditStatus: 1, remarks: '', filed: stamp(world.now()) } as Qualification
      if (found) Object.assign(found, one, { id: found.id })
      else qualifications.push(one)
    },
    withdraw: (peopleId: number) => void qualifications.splice(0, Infinity, ...qualifications.filter((one) => one.peopleId !== peopleId)),
    decide(peopleId: number, auditStatus: 2 | 3, remarks = '') {
      Object.assign(qualifications.find((one) => one.peopleId === peopleId)!, { auditStatus, remarks })
    },
  }
})

/** One in each state; whoever isn't here has filed none. */
function pastQualifications(world: World): Qualification[] {
  const one = (id: number, peopleId: number, auditStatus: 1 | 2 | 3, more: Partial<Qualification> = {}): Qualification => {
    const owner = register[companies[peopleId]!]!
    const paper = (title: string) => picture(`paper/${[title, owner.companyName].map(encodeURIComponent).join('/')}.jpg`)
    return {
      id, peopleId, ...owner, businessLicense: paper('营业执照'), taxpayerCertificate: paper('一般纳税人证明'),
      auditStatus, remarks: '', filed: stamp(world.now()), ...more,
    }
  }
  return [
    one(1, 10000008, 3, { remarks: '营业执照照片不清晰，请重新上传' }),
    one(2, 10000304, 2, {
      receiveName: '汪志远', receiveMobile: '13810000304', receiveAddress: '安徽省/合肥市/包河区', receiveAddressDetail: '徽州大道618号',
      provinceCode: '340000', cityCode: '340100', areaCode: '340111',
    }),
    one(3, 10000004, 1),
  ]
}
