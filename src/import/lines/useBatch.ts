import { computed, ref, shallowRef } from 'vue'
import { countLines, joinLines, splitLines, type CustomerLine, type LineRules } from './lines'

const withoutNumber = (message: string) => message.replace(/^第\d+条[,，]?/, '')

/** A text of customers' lines, and beside it the lines that turned out faulty. */
export function useBatch(rules?: Pick<LineRules, 'oneUnlessTold'>) {
  const text = ref('')
  const errorText = ref('')
  /** what was last found wrong with the error box */
  const newestFault = shallowRef<{ why: string }>()
  /** the line whose number of pieces was last refused */
  const refused = shallowRef<{ line: CustomerLine }>()

  /** always on a line of its own: two customers never become one */
  const below = (above: string, lines: string) => (above && lines && !/[\n|]$/.test(above) ? `${above}\n` : above) + lines

  /** Puts other lines in the place of one; where the member has changed it meanwhile, nothing happens. */
  function replace({ number, text: old }: CustomerLine, ...lines: string[]): boolean {
    const all = splitLines(text.value)
    const found = all.find((one) => one.number === number && one.text === old) ?? all.find((one) => one.text === old)
    if (found) text.value = joinLines(all.flatMap((one) => (one === found ? lines : [one.text])))
    return Boolean(found)
  }

  return {
    text,
    errorText,
    newestFault,
    refused,
    count: computed(() => countLines(text.value, rules)),
    add: (...lines: string[]) => void (text.value = below(text.value, joinLines(lines))),
    replace,
    remove(lines: CustomerLine[]) {
      const gone = lines.map((line) => line.text)
      text.value = joinLines(splitLines(text.value).flatMap((line) => {
        const i = gone.indexOf(line.text)
        return i < 0 ? line.text : (gone.splice(i, 1), [])
      }))
    },
    /** Moves a faulty line to the error box, where it can be corrected. */
    setAside(line: CustomerLine, message = '') {
      if (!replace(line)) return
      errorText.value = below(errorText.value, joinLines([line.text]))
      const { length } = splitLines(errorText.value)
      newestFault.value = { why: `${length > 1 ? `第${length}条,` : ''}${withoutNumber(message)}` }
    },
    /** The lines of the error box still have a fault, maybe another one than before. */
    blame: (message: string) => void (newestFault.value = { why: splitLines(errorText.value).length > 1 ? message : withoutNumber(message) }),
    /** What a message adds where faulty lines weren't part of what it is about. */
    faultyLeft(done: string) {
      const { length } = splitLines(errorText.value)
      return length ? `\n还有${length}条错误地址没有${done}` : ''
    },
    /** Faulty lines from elsewhere. */
    addFaulty: (lines: string) => void (errorText.value = below(errorText.value, lines)),
    /** Takes the corrected lines back. */
    takeBack() {
      text.value = below(text.value, joinLines(splitLines(errorText.value).map((line) => line.text)))
      errorText.value = ''
    },
    clear() {
      text.value = ''
      errorText.value = ''
    },
  }
}

export type Batch = ReturnType<typeof useBatch>
