// The app with its gallery of shared components, built beside the product for pictures and journeys.
import { build } from 'vite'

export async function buildGallery(outDir = 'node_modules/.cache/gallery') {
  await build({ define: { 'import.meta.env.DEV': 'true' }, build: { outDir, emptyOutDir: true }, logLevel: 'error' })
  return outDir
}
