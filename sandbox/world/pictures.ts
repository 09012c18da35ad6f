/** In the world, pictures lie on this server; replies name the sandbox's own address in its place. */
export const pictureServer = 'https://pictures.velmora.example/'

/** Address of a picture: `picture('goods/1001.png')`. */
export const picture = (path: string) => pictureServer + path

/** The picture that somebody has of themselves; the name decides who is on it. */
export const portrait = (name: string, id: number) => picture(`avatar/${encodeURIComponent(name)}-${id}.png`)
