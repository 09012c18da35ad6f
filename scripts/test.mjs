// Every check. Those that need no browser run side by side, then the journeys through the built app: all of them,
// or those whose files are named.
import { spawn } from 'node:child_process'

const run = (name, command, ...args) =>
  new Promise((resolve) => {
    const started = Date.now()
    const child = spawn(process.execPath, [`node_modules/${command}`, ...args], { env: { ...process.env, FORCE_COLOR: '0' } })
    let output = ''
    const note = (chunk) => (output += chunk)
    child.stdout.on('data', note)
    child.stderr.on('data', note)
    child.on('close', (code) => {
      console.log(`\n── ${name}: ${code ? 'failed' : 'fine'} (${((Date.now() - started) / 1000).toFixed(0)} s)\n${output.trim()}`)
      resolve({ ok: code === 0, output })
    })
  })

const count = (output, word) => Number(output.match(new RegExp(`(\\d+) ${word}`))?.[1] ?? 0)

const early = await Promise.all([
  run('types', 'vue-tsc/bin/vue-tsc.js', '--noEmit'),
  run('lint', 'eslint/bin/eslint.js', '.', '--cache', '--cache-location', 'node_modules/.cache/eslint', '--max-warnings', '0'),
  run('rules', 'vitest/vitest.mjs', 'run', '--no-color'),
  run('build', 'vite/bin/vite.js', 'build', '--logLevel', 'warn'),
])
const late = early[3].ok
  ? [await run('size', '../scripts/size.mjs'), await run('journeys', '@playwright/test/cli.js', 'test', ...process.argv.slice(2))]
  : []

const tests = [early[2], ...late.slice(1)]
const unit = tests[0].output.match(/^\s*Tests\s+.*$/m)?.[0] ?? ''
const passed = count(unit, 'passed') + count(late[1]?.output ?? '', 'passed')
const failed = count(unit, 'failed') + count(late[1]?.output ?? '', 'failed')
console.log(`\n${passed} passed, ${failed} failed`)
process.exit([...early, ...late].every((check) => check.ok) && late.length ? 0 : 1)
