/** Yuan to the fen, free of what floating point leaves behind, a minus before nothing included. */
export const yuan = (amount: number) => Math.round(amount * 100) / 100 + 0

export const sum = (...amounts: number[]) => yuan(amounts.reduce((all, one) => all + one, 0))

/** Cut to the fen, never rounded up. */
export const cut = (amount: number) => Math.floor(yuan(amount * 100) + 1e-6) / 100

/** The platform's thanks to distributors for the goods, not the freight, that are paid through it; who pays there alone has it taken off at once. */
export const rewardFor = (cost: number) => cut(cost * 0.015)

/** The payment institution keeps this much of each withdrawal. */
export const withdrawalFee = 0.5
