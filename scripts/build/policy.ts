import { createHash } from 'node:crypto'

/**
 * What the app's page may run and show, as a Content-Security-Policy: its own scripts, the lines that stand in the page itself,
 * and the outside scripts that the settings name. Pictures, servers and framed pages may lie anywhere.
 */
export function policyOf(page: string, outside: string[] = []) {
  // as browsers read them
  const text = page.replace(/\r\n?/g, '\n')
  const lines = [...text.matchAll(/<script(?![^>]*\bsrc=)[^>]*>([\s\S]*?)<\/script>/g)].map(([, line = '']) => `'sha256-${createHash('sha256').update(line).digest('base64')}'`)
  const hosts = outside.filter((address) => /^https?:/.test(address)).map((address) => new URL(address).origin)
  return [
    `script-src 'self' ${[...new Set([...lines, ...hosts])].join(' ')}`,
    "object-src 'none'",
    // the copy of the page from which a poster is drawn names its own address
    "base-uri 'self'",
    "frame-ancestors 'self'",
  ].join('; ')
}
