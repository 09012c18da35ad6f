// Pictures of a screen in the sandbox, at phone size:
//   npm run look -- /order --as 10000002 --tap 待处理 --wait 500 --wide 320 --letters 160 --out order
// Steps run in their order: --tap TEXT, --type "LABEL=TEXT", --scroll PX, --go PATH, --wait MS. Each picture is written
// to test-results/look/NAME.png, with --steps one after every step. Without --as a visitor looks. --device ios|android|…
// --high 1400 shows a long screen whole, --break 'GET /api/order/list' a failure, --slow 6000 what stands there meanwhile.
// Of equal words the last is tapped, as the newest layer comes last: one record of many is opened by its own address.
// A shared component: npm run look -- "/gallery?piece=ListView"
import { buildGallery } from './gallery.mjs'
import { openWorld } from './phone.mjs'

const [at = '/', ...words] = process.argv.slice(2)
const flags = []
for (let i = 0; i < words.length; i++) {
  const name = words[i].replace(/^--/, '')
  flags.push([name, words[i + 1]?.startsWith('--') ?? true ? '' : words[++i]])
}
const flag = (name, fallback = '') => flags.findLast(([one]) => one === name)?.[1] ?? fallback

const { url, sandbox, open, close } = await openWorld(at.startsWith('/gallery') ? { dist: await buildGallery() } : {})
for (const [name, value] of flags) if (name === 'break') sandbox.break(value)
// what is looked at is the screen's own waiting: who is signed in is known by then
const { page, me } = await open(flag('slow') ? '/404' : at, {
  as: flag('as'),
  before: flag('device') ? [`sessionStorage.sandboxDevice = '${flag('device')}'`] : [],
  viewport: { width: Number(flag('wide', 375)), height: Number(flag('high', 812)) },
  deviceScaleFactor: 2,
})
page.on('pageerror', (error) => console.log('page error:', error.message))
page.on('console', (message) => ['error', 'warning'].includes(message.type()) && console.log(message.type(), message.text()))

// per cent: phones enlarge each text and its lines, and leave boxes as they are; so does this
async function enlarge() {
  await page.addStyleTag({ content: `:root body { -webkit-text-size-adjust: ${flag('letters')}% }` })
  // the app measures letters when the window changes
  await page.evaluate(() => dispatchEvent(new Event('resize')))
}

const name = flag('out', at.replace(/\W+/g, '-').replace(/^-|-$/g, '') || 'start')
let shots = 0
async function shoot(last) {
  await page.waitForTimeout(350)
  const file = `test-results/look/${name}${last ? '' : `-${++shots}`}.png`
  await page.screenshot({ path: file })
  console.log(file)
}

if (flag('letters')) await enlarge()
await page.waitForLoadState('networkidle')
if (flag('slow')) {
  sandbox.slow(Number(flag('slow')))
  await page.evaluate((at) => void (location.hash = at), at)
}
/** until nothing is on its way; a slow server isn't waited for */
const settle = () => (flag('slow') ? page.waitForTimeout(1000) : page.waitForLoadState('networkidle'))
page.setDefaultTimeout(5000)
async function take(step, value) {
  if (step === 'tap') await me.taps(value)
  else if (step === 'type') await me.types(...value.split(/=(.*)/s))
  else if (step === 'scroll') {
    // over the contents, not the bar above them
    await page.mouse.move(180, 400)
    await page.mouse.wheel(0, Number(value))
  } else if (step === 'go') await page.goto(`${url}/#${value}`)
  else if (step === 'wait') await page.waitForTimeout(Number(value))
}
for (const [step, value] of flags) {
  if (!['tap', 'type', 'scroll', 'go', 'wait'].includes(step)) continue
  try {
    await take(step, value)
  } catch {
    console.log(`--${step} ${value}: nothing there. What stands there instead:`)
    break
  }
  if (flags.some(([one]) => one === 'steps')) await shoot(false)
}
await settle()
await shoot(true)
await close()
process.exit()
