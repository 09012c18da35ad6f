import { createCipheriv, createHash } from 'node:crypto'
import { room, type World } from '../world'
import { picture } from '../world/pictures'
import { uploads } from '../world/uploads'
import { sandboxSettings } from '../settings'
import { Bare, Refusal, visitor, type Answers } from './answer'

const desk = room(() => ({ tokens: new Set<string>(), paths: [] as { filePath: string; fileType: string }[] }))

/** A file by the id that the main server gave it. */
export const pathOf = (world: World, id: string | number | undefined) => desk(world).paths[Number(id) - 1]

function encrypt(text: string) {
  const key = createHash('sha1').update(sandboxSettings('').uploadPassPhrase).digest().subarray(0, 16)
  const cipher = createCipheriv('aes-128-ecb', key, null)
  return cipher.update(text, 'utf8', 'hex') + cipher.final('hex')
}

/** The main server lets members upload, the object store takes the files. */
export const uploading: Answers = {
  'GET /api/files/getUpToken2': ({ world }) => {
    const token = `upload-${desk(world).tokens.size + 1}`
    desk(world).tokens.add(token)
    return { token: encrypt(token) }
  },

  'POST upload/': visitor(async ({ world, context }) => {
    const form = await context.req.formData()
    const file = form.get('file')
    const key = String(form.get('key') ?? '')
    // each token serves one file
    if (!desk(world).tokens.delete(String(form.get('token')))) return new Response('{"error":"bad token"}', { status: 401 })
    if (!(file instanceof File) || !/^[\w/]+\/\d{4}\/\d+\/\d+\/\w+\.\w+$/.test(key)) return new Response('{"error":"bad request"}', { status: 400 })
    uploads(world).set(key, { bytes: new Uint8Array(await file.arrayBuffer()), type: file.type })
    return new Bare({ key })
  }),

  // a picture as its data address
  'POST /api/files/uploadBase64': ({ world, body }) => {
    const { mediaId, fileType } = body as { mediaId: string; fileType: string | number }
    const [, type, content] = /^data:(image\/\w+);base64,(.+)$/.exec(mediaId) ?? []
    if (!type || !content || !['2', '5'].includes(String(fileType))) throw new Refusal('E002', '图片格式不正确')
    const key = `goodsImage/inline/${uploads(world).size + 1}.${type.slice(6)}`
    uploads(world).set(key, { bytes: new Uint8Array(Buffer.from(content, 'base64')), type })
    return { fileUrl: picture(key) }
  },

  'POST /api/files/savePath': ({ world, body }) => {
    const { filePath, fileType } = body as { filePath: string; fileType: string }
    if (!uploads(world).has(filePath)) throw new Refusal('E001', '文件不存在')
    return desk(world).paths.push({ filePath, fileType })
  },
}
