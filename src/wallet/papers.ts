const papers: Partial<Record<number, string>> = {
  1: '身份证', 2: '港澳通行证', 3: '台胞证', 4: '护照', 5: '外国人居留证', 6: '港澳台居民居住证', 9: '其他',
}
/** What the wallet calls a kind of identity document. */
export const paperName = (idType: number) => papers[idType] ?? ''

/** An identity card's number, all but its ends covered. Others stay as they are. */
export const coveredIdNo = (idNo: string) => idNo.replace(/^(.{3})\d+(.{4})$/, `$1${'*'.repeat(11)}$2`)
