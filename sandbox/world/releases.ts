import { room, type World } from '.'

export interface Release {
  version: number
  downloadUrl: string
  forceUpdate: boolean
}

const newest = room(() => ({ release: undefined as Release | undefined }))

/** A new version of the app comes out. */
export const release = (world: World, one: Partial<Release> = {}) =>
  void (newest(world).release = { version: 1003113, downloadUrl: 'https://m.velmora.example/velmora.apk', forceUpdate: false, ...one })

/** What the update check answers a phone with this version. */
export function newestFor(world: World, installed: number) {
  const { release } = newest(world)
  if (!release || release.version <= installed) return { downloadUrl: '' }
  return { downloadUrl: release.downloadUrl, forceUpdate: release.forceUpdate, updateType: '' }
}
