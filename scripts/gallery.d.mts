export function buildGallery(name?: string): Promise<string>
