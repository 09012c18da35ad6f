/** Whether a picture arrives within 10 seconds, with leave to be captured. */
export const pictureLoads = (address: string) =>
  new Promise<boolean>((resolve) => {
    const picture = new Image()
    picture.crossOrigin = 'anonymous'
    picture.onload = () => resolve(true)
    picture.onerror = () => resolve(false)
    setTimeout(() => resolve(false), 10_000)
    picture.src = address
  })
