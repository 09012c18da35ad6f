// Every check, side by side: among them the journeys through the built app, all of them or those whose files are named.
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

// the journeys take longest, and wait for the build: it has the machine to itself
const build = run('build', 'vite/bin/vite.js', 'build', '--logLevel', 'warn')
const journeys = build.then(({ ok }) => (ok ? run('journeys', '@playwright/test/cli.js', 'test', ...process.argv.slice(2)) : { ok: false, output: '' }))
const size = build.then(({ ok }) => (ok ? run('size', '../scripts/size.mjs') : { ok: false, output: '' }))
const beside = (...command) => build.then(() => run(...command))
const all = await Promise.all([
  beside('rules', 'vitest/vitest.mjs', 'run', '--no-color'),
  journeys,
  build,
  size,
  beside('types', 'vue-tsc/bin/vue-tsc.js', '--noEmit'),
  beside('lint', 'eslint/bin/eslint.js', '.', '--cache', '--cache-location', 'node_modules/.cache/eslint', '--max-warnings', '0'),
])

const [rules, walked] = all
const unit = rules.output.match(/^\s*Tests\s+.*$/m)?.[0] ?? ''
const passed = count(unit, 'passed') + count(walked.output, 'passed')
const failed = count(unit, 'failed') + count(walked.output, 'failed')
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(all.every((check) => check.ok) ? 0 : 1)
