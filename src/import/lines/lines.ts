import { bare, plainMobile } from '@/core/values/text'

/** One customer in a pasted text: "address，name，phone，pieces". */
export interface CustomerLine {
  /** place in the text, from 1; empty lines count */
  number: number
  text: string
  /** parts between the commas, of either width */
  fields: string[]
}

/** A line as the server takes it. */
export interface ImportOrderItem {
  address: string
  receiverName: string
  receiverPhone: string
  goodsPieces: number
}

/** The customers of a text. Lines end at line breaks and at "|"; blank ones are left out, but keep their number. */
export function splitLines(text: string): CustomerLine[] {
  return text.trim()
    .replaceAll(',', '，')
    .split(/[\r\n]+|\|/)
    .map((line, i) => ({ number: i + 1, text: line, fields: line.split('，') }))
    .filter((line) => line.text.trim())
}

/** Where the number of pieces of a line stands in its text. */
export function piecesIn(text: string, { number, fields }: CustomerLine): [start: number, end: number] {
  // every second part is what ends a line
  const upTo = text.trimStart().split(/([\r\n]+|\|)/).slice(0, 2 * number - 1).join('').trimEnd()
  const end = text.length - text.trimStart().length + upTo.length
  return [end - fields.at(-1)!.trim().length, end]
}

export const joinLines = (lines: string[]) => lines.map((line) => `${line}\n`).join('')

/** The whole number that a text begins with, in digits of either width; none for a negative one, or for parts of a piece. */
function leadingNumber(text: string): number | undefined {
  const plain = text.normalize('NFKC')
  const number = parseInt(plain, 10)
  return number >= 0 && !/^\s*\d+\.\d/.test(plain) ? number : undefined
}

const mobile = /^1\d{10}$/

const phones = {
  /** sent as it was written; spaces and marks that chats put around numbers don't matter */
  asWritten(field: string) {
    const phone = field.length > 11 ? field.trim() : field
    if (mobile.test(bare(phone))) return phone
    const plain = plainMobile(phone)
    return mobile.test(plain) ? plain : undefined
  },
  /** only the number; what follows it is cut off, unless it is one more digit */
  cut: (field: string) => /^1\d{10}(?!\d)/.exec(plainMobile(field.replace(/[\u202a-\u202e]/g, '').trim()))?.[0],
}

const cleaning = {
  /** inner spaces stay; a "%" would spoil the address on its way */
  ends: (field: string) => field.trim().replaceAll('%', ''),
  all: (field: string) => bare(field),
}

export interface LineRules {
  /** white space that goes: around the fields or all of it */
  spaces?: keyof typeof cleaning
  phone?: keyof typeof phones
  /** how many pieces one customer may get; without a limit, the server decides */
  most?: number
  /** a line without a number of pieces stands for one, as for prizes */
  oneUnlessTold?: boolean
}

const filled = ({ fields }: CustomerLine, oneUnlessTold = false) => (oneUnlessTold && fields.length === 3 ? [...fields, '1'] : fields)

/** What a line of too few or too many parts lacks. */
function lackOf(fields: string[]): string {
  const parts = fields.map(bare).filter(Boolean)
  if (parts.length > 3) return '多了逗号'
  // a phone with other words around it
  if (parts.some((part) => /[^\d+-].*1\d{10}|1\d{10}.*[^\d+-]/.test(part))) return '各项要用逗号隔开'
  const count = (kind: RegExp) => parts.filter((part) => kind.test(part)).length
  const [phones, amounts] = [count(/^[\d+-]{7,}$/), count(/^\d{1,3}\D?$/)]
  return `缺少${[parts.length - phones - amounts < 2 && '姓名或地址', !phones && '手机号', !amounts && '数量'].filter(Boolean).join('、')}`
}

/** What is wrong with a line. */
export interface LineFault {
  line: CustomerLine
  message: string
  /** says more than the message */
  lack?: string
  /** the number of pieces alone is put right where it stands; any other line is better set aside */
  stays: boolean
}

type Checked = { items: ImportOrderItem[]; fault?: undefined } | { items?: undefined; fault: LineFault }

/** Every line as an order, or the first line that is none. */
export function checkLines(
  lines: CustomerLine[],
  { spaces = 'ends', phone = 'asWritten', most, oneUnlessTold }: LineRules = {},
): Checked {
  const items: ImportOrderItem[] = []
  for (const line of lines) {
    const fault = (message: string, stays = false) => ({ fault: { line, message, stays } })
    const wrong = (what: string) => fault(`第${line.number}条,${what}不正确!`)

    const fields = filled(line, oneUnlessTold)
    if (fields.length !== 4) return { fault: { line, message: '请补全订单信息！', lack: lackOf(fields), stays: false } }
    const [address = '', receiverName = '', third = '', fourth = ''] = fields.map((field, i) =>
      i === 2 ? field : cleaning[spaces](field))
    if (!address) return wrong('收件地址')
    if (!receiverName) return wrong('姓名')
    const receiverPhone = phones[phone](third)
    if (!receiverPhone) return wrong('手机号')
    const goodsPieces = leadingNumber(fourth)
    if (goodsPieces === undefined) return wrong('数量')
    if (most && (goodsPieces < 1 || goodsPieces > most)) return fault(`订单商品数量必须在0 ～ ${most}件之间!`, true)
    items.push({ address, receiverName, receiverPhone, goodsPieces })
  }
  return { items }
}

/** How many lines look like customers while they are typed. A phone that is still too short counts, unless told. */
export function countLines(text: string, { wholePhones = false, oneUnlessTold = false } = {}): number {
  return splitLines(text).filter((line) => {
    const fields = filled(line, oneUnlessTold)
    const written = plainMobile(fields[2] ?? '')
    const phone = (wholePhones ? written.trim() : bare(written)).slice(0, 11)
    const counts = mobile.test(phone) || (!wholePhones && phone.length !== 11)
    return fields.length === 4 && counts && leadingNumber(fields[3]!) !== undefined
  }).length
}
