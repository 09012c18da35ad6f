/** In tenths of a second: a report goes out when so many are complete but for the last. */
const reportEvery = 600
const tick = 100
/** A phone that slept or left the app wasn't studying; one that is only busy was. */
const longestDelay = 500

/** Counts the time that a member studies, in whole tenths of a second. It counts one at each start. */
export function studyTime(report: () => void) {
  let tenths = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  const stop = () => {
    clearTimeout(timer)
    timer = undefined
  }
  function start(due = Date.now()) {
    stop()
    tenths++
    const next = due + tick
    timer = setTimeout(() => {
      if (tenths % reportEvery === reportEvery - 1) report()
      const delay = Date.now() - next
      start(delay < longestDelay ? next : Date.now())
    }, Math.max(0, next - Date.now()))
  }
  return { start: () => start(), stop, seconds: () => tenths / 10 }
}

/** What is still missing before a course may be finished, as it is said; "" where nothing is. */
export function missingTime(targetSeconds: number, studied: number): string {
  const missing = Math.round(Number((targetSeconds - studied).toFixed(1)))
  return missing < 1 ? '' : `${Math.floor(missing / 60)}分${missing % 60}秒后可点击学习完成课程`
}
