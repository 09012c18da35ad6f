export function buildGallery(outDir?: string): Promise<string>
