import { chooseImage, upload } from '@/core/servers/uploader'

/** Lets the member pick up to nine screenshots and stores them; resolves to their addresses. */
export const pickImages = async (folder: string) => (await upload(folder, await chooseImage(9))).map(({ url }) => url)
