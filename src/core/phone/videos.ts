/** Loads a video until it can show a picture; one that stays silent for too long counts as unreadable. */
function load(address: string, until: 'loadedmetadata' | 'seeked'): Promise<HTMLVideoElement> {
  const video = document.createElement('video')
  video.crossOrigin = 'anonymous'
  video.muted = true
  video.playsInline = true
  video.preload = until === 'seeked' ? 'auto' : 'metadata'
  return new Promise((resolve, reject) => {
    const fail = () => reject(new Error('Failed to load video'))
    const timer = setTimeout(fail, 20_000)
    video.onerror = fail
    video.addEventListener(until, () => resolve(video), { once: true })
    video.src = address
    if (until === 'seeked') video.currentTime = 1
    video.addEventListener(until, () => clearTimeout(timer))
  })
}

export async function getVideoMsg(address: string) {
  const video = await load(address, 'seeked')
  const canvas = document.createElement('canvas')
  canvas.width = video.videoWidth || 320
  canvas.height = video.videoHeight || 320
  canvas.getContext('2d')!.drawImage(video, 0, 0)
  return { url: canvas.toDataURL('image/png'), realUrl: address, scale: canvas.width / canvas.height }
}

export async function calculateVideoSize(address: string, maxWidth: number, maxHeight: number) {
  const { videoWidth, videoHeight } = await load(address, 'loadedmetadata')
  return fitInto(videoWidth / videoHeight, maxWidth, maxHeight)
}

/** The largest size of a proportion (width ÷ height) in a box, in whole pixels. */
function fitInto(ratio: number, maxWidth: number, maxHeight: number) {
  return ratio > maxWidth / maxHeight
    ? { width: maxWidth, height: Math.min(maxHeight, Math.floor(maxWidth / ratio)) }
    : { width: Math.min(maxWidth, Math.floor(maxHeight * ratio)), height: maxHeight }
}
