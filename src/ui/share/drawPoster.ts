type Point = readonly [x: number, y: number]

/** What lies on a poster, measured in its pixels. An empty picture leaves its place empty. */
export type PosterLayer =
  | { picture: string; at: Point; size: Point; /** cut to a circle */ round?: boolean; /** of any shape: what is too much of it is cut off */ cover?: boolean; /** there is no poster without it */ needed?: boolean }
  /** `at` is the left end of the line on which the letters stand, or their centre. `font` as in CSS: "52px myFont, sans-serif" */
  | { words: string; at: Point; font: string; color: string; centred?: boolean }
  /** `fill` is a colour, or two with the x at which each is pure */
  | { box: Point; at: Point; radius?: number; fill: string | readonly (readonly [x: number, color: string])[] }

export interface PosterPlan {
  size: Point
  /** later ones cover earlier ones */
  layers: PosterLayer[]
  /** fonts that the words ask for, by name, with their addresses */
  fonts?: Record<string, string>
}

/** A picture or a font that doesn't come is left out after so long. */
const patience = 10_000
const inTime = <T>(work: Promise<T>) =>
  Promise.race([work, new Promise<undefined>((resolve) => setTimeout(resolve, patience))]).catch(() => undefined)

/** Height of a picture for each pixel of its width. */
export const shapeOf = async (address: string) => {
  const { naturalWidth, naturalHeight } = await load(address)
  return naturalHeight / naturalWidth
}

function load(address: string): Promise<HTMLImageElement> {
  const image = new Image()
  image.crossOrigin = 'anonymous'
  return new Promise((resolve, reject) => {
    image.onload = () => resolve(image)
    image.onerror = reject
    image.src = address
  })
}

/** A screen may have shown the same address without leave to draw it, and the browser kept that answer. */
async function loadAnew(address: string) {
  const reply = await fetch(address, { cache: 'reload' })
  if (!reply.ok) throw new Error(`${address}: ${reply.status}`)
  const copy = URL.createObjectURL(await reply.blob())
  return load(copy).finally(() => URL.revokeObjectURL(copy))
}

const fonts = new Map<string, Promise<unknown>>()
/** Makes a font known to the page, once; without it the words stand in the next one they name. */
function loadFont(name: string, address: string): Promise<unknown> {
  const known = fonts.get(name) ?? new FontFace(name, `url("${address}")`).load().then((font) => document.fonts.add(font))
  fonts.set(name, known)
  known.catch(() => fonts.delete(name))
  return known
}

/** Old phones can't do it by themselves. */
function roundedBox(pen: CanvasRenderingContext2D, [x, y]: Point, [width, height]: Point, radius: number) {
  pen.beginPath()
  pen.moveTo(x + radius, y)
  pen.arcTo(x + width, y, x + width, y + height, radius)
  pen.arcTo(x + width, y + height, x, y + height, radius)
  pen.arcTo(x, y + height, x, y, radius)
  pen.arcTo(x, y, x + width, y, radius)
  pen.closePath()
}

function draw(pen: CanvasRenderingContext2D, layer: PosterLayer, image?: HTMLImageElement) {
  const [x, y] = layer.at
  if ('words' in layer) {
    pen.font = layer.font
    pen.fillStyle = layer.color
    pen.textAlign = layer.centred ? 'center' : 'left'
    pen.textBaseline = layer.centred ? 'middle' : 'alphabetic'
    pen.fillText(layer.words, x, y)
  } else if ('box' in layer) {
    const { box, radius = 0, fill } = layer
    if (typeof fill === 'string') pen.fillStyle = fill
    else {
      const start = fill[0]![0]
      const length = fill.at(-1)![0] - start
      const gradient = pen.createLinearGradient(start, 0, start + length, 0)
      for (const [at, color] of fill) gradient.addColorStop((at - start) / length, color)
      pen.fillStyle = gradient
    }
    roundedBox(pen, layer.at, box, radius)
    pen.fill()
  } else if (image) {
    const [width, height] = layer.size
    pen.save()
    if (layer.round) {
      roundedBox(pen, layer.at, layer.size, width / 2)
      pen.clip()
    }
    const isCut = layer.round || layer.cover
    const scale = Math.max(width / image.width, height / image.height)
    const [left, top] = isCut ? [width / scale, height / scale] : [image.width, image.height]
    pen.drawImage(image, (image.width - left) / 2, (image.height - top) / 2, left, top, x, y, width, height)
    pen.restore()
  }
}

/**
 * Draws a poster and resolves to it as data address (PNG). It waits until each picture and font has come or failed, and
 * draws in the order given, however they arrive. Corners are filled white: messengers show transparent ones black.
 */
export async function drawPoster({ size: [width, height], layers, fonts: wanted = {} }: PosterPlan): Promise<string> {
  const [images] = await Promise.all([
    Promise.all(layers.map((layer) => ('picture' in layer && layer.picture ? inTime(load(layer.picture).catch(() => loadAnew(layer.picture))) : undefined))),
    ...Object.entries(wanted).map(([name, address]) => inTime(loadFont(name, address))),
  ])
  if (layers.some((layer, i) => 'picture' in layer && layer.needed && !images[i])) throw new Error('the ground of the poster is missing')
  // one pixel each: iPhones draw nothing on a canvas that is too large
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const pen = canvas.getContext('2d')!
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  layers.forEach((layer, i) => draw(pen, layer, images[i]))
  return canvas.toDataURL('image/png')
}
