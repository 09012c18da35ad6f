/** "1时1分1秒". A full minute or hour isn't split off before the next begins: 60 is "60秒". */
export function formatSeconds(time: number): string {
  let seconds = Math.trunc(time)
  let minutes = 0
  let hours = 0
  if (seconds > 60) [minutes, seconds] = [Math.trunc(seconds / 60), seconds % 60]
  if (minutes > 60) [hours, minutes] = [Math.trunc(minutes / 60), minutes % 60]
  return `${hours ? `${hours}时` : ''}${minutes ? `${minutes}分` : ''}${seconds}秒`
}

/** "2分5秒", also "0分59秒" */
export const minutesOf = (time: number) => `${Math.trunc(time / 60)}分${Math.trunc(time) % 60}秒`
