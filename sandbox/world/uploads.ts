import { room } from '.'

interface Upload {
  bytes: Uint8Array<ArrayBuffer>
  /** "image/jpeg" */
  type: string
}

/** Files that members have uploaded, by object key: "peopleImage/2025/3/2/abc123.jpg". The image server gives them out. */
export const uploads = room(() => new Map<string, Upload>())
