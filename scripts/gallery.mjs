// The app with its gallery of shared components, built beside the product for pictures and journeys.
import { build } from 'vite'

export async function buildGallery(name = 'gallery') {
  const outDir = `node_modules/.cache/${name}`
  await build({ define: { 'import.meta.env.DEV': 'true' }, build: { outDir, emptyOutDir: true }, logLevel: 'error' })
  return outDir
}
