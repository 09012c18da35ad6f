/** "1天2时3分4秒", without the days on the last one. */
export function untilStart(seconds: number): string {
  const [days, hours, minutes] = [Math.floor(seconds / 86400), Math.floor((seconds % 86400) / 3600), Math.floor((seconds % 3600) / 60)]
  return `${days ? `${days}天` : ''}${hours}时${minutes}分${seconds % 60}秒`
}
