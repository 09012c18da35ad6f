/** An iPhone or iPad. */
export const isIOS = () => /iPhone|iPad/.test(navigator.userAgent)

/** The messenger's own browser on a phone. */
export const isWX = () =>
  /MicroMessenger/i.test(navigator.userAgent) &&
  /phone|pad|pod|ios|android|mobile|blackberry|mqqbrowser|juc|fennec|wosbrowser|browserng|webos|symbian/i.test(navigator.userAgent)
