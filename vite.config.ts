import { createHash } from 'node:crypto'
import { mkdirSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { build, defineConfig, type Plugin } from 'vite'
import { sandboxPlugin } from './sandbox/plugin.ts'
import { plainScripts, target } from './scripts/build/plainScripts.ts'
import { components } from './scripts/components.ts'

const path = (name: string) => fileURLToPath(new URL(name, import.meta.url))

/** The signs of the kit's icon font that are shown: whoever takes up another one adds it. All 260 would load with the start. */
const signs = ['arrow', 'arrow-down', 'arrow-left', 'arrow-up', 'clear', 'cross', 'fail', 'minus', 'photo', 'photo-fail', 'success', 'volume-o']
/** The font itself, 25 KB inlined in its styles, becomes a file that loads beside the page. */
const iconFont: Plugin = {
  name: 'vant-icon-font',
  enforce: 'pre',
  transform(css, id) {
    if (!/vant\/(es|lib)\/icon\/index\.css/.test(id)) return
    const shown = css.replace(/\.van-icon-([\w-]+):before\{[^}]+\}/g, (rule, name: string) => (signs.includes(name) ? rule : ''))
    return shown.replace(/url\(data:font\/woff2[^,]*,([^)]+)\) format\("woff2"\)(,[^;}]*)?/, (_all, data: string) => {
      const font = Buffer.from(data, 'base64')
      const folder = path('./node_modules/.cache/fonts')
      const file = `${folder}/vant-${createHash('sha256').update(font).digest('hex').slice(0, 8)}.woff2`
      mkdirSync(folder, { recursive: true })
      writeFileSync(file, font)
      return `url("${file}") format("woff2")`
    })
  },
}

/** A wheel is a heap of numbers to whoever can't see it: they get the phone's own choice in its place. */
const heardWheel = `_createVNode("select", {
  "aria-label": props.options[0]?.column ?? "选项",
  "disabled": isReadonly(),
  "onChange": ({ target }) => { stopMomentum(); updateValueByIndex(target.selectedIndex); }
}, props.options.map((option) => _createVNode("option", { "selected": option[props.fields.value] === props.value, "disabled": option.disabled, "label": option[props.fields.text] }))), `
const pickerGroup = "Symbol.for('van-picker-group')"
/** Wheels bring the styles of the tabs that they may stand under, which have their own. */
const wheelStyles: [RegExp, string][] = [[/import "[./]+\/(badge|sticky|swipe|swipe-item|tabs|tab|picker-group)\/index\.css";\s*/g, '']]
/** What the kit does otherwise than the app needs it, by its files. */
const kitChanges: Record<string, [from: string | RegExp, to: string][]> = {
  // it measures itself a moment after it was built, also when its screen has been left by then
  'swipe/Swipe.mjs': [
    ['if (!isHidden(root)) {', 'if (root.value && !isHidden(root)) {'],
    // slides that a finger can turn stand still for whoever wants less motion
    ['if (+props.autoplay > 0 &&', "if (+props.autoplay > 0 && !(props.touchable && matchMedia('(prefers-reduced-motion: reduce)').matches) &&"],
  ],
  // pickers know their group by a key in its file, which would bring tabs and swipes to every date and option
  'picker/Picker.mjs': [[/import \{ PICKER_GROUP_KEY \} from [^;]+;/, `const PICKER_GROUP_KEY = ${pickerGroup};`]],
  'picker-group/PickerGroup.mjs': [['PICKER_GROUP_KEY = Symbol(name)', `PICKER_GROUP_KEY = ${pickerGroup}`]],
  'picker/style/index.mjs': wheelStyles,
  'date-picker/style/index.mjs': wheelStyles,
  'time-picker/style/index.mjs': wheelStyles,
  'picker/PickerColumn.mjs': [
    ['[_createVNode("ul", {', `[${heardWheel}_createVNode("ul", { "aria-hidden": true,`],
    ['role: "button",', ''],
    ['tabindex: disabled ? -1 : 0,', 'tabindex: -1,'],
  ],
  'date-picker/utils.mjs': [['text: value,', 'column: { year: "年", month: "月", day: "日", hour: "时", minute: "分", second: "秒" }[type], text: value,']],
  // a button at work keeps its words, under the wheel, and its width; it takes no tap, and says so
  'button/Button.mjs': [
    ['"class": bem("loading")', '"class": bem("loading", { over: !props.loadingText })'],
    ['text = props.loadingText;', 'text = props.loadingText || (slots.default ? slots.default() : props.text);'],
    ['"disabled": disabled,', '"disabled": disabled, "aria-busy": loading || void 0, "aria-disabled": loading || void 0,'],
  ],
  'loading/Loading.mjs': [['_createVNode("svg", {', '_createVNode("svg", { "aria-hidden": true,']],
  // the words of those parts that the app uses: whoever takes up another one adds its. All of them would load with the start
  'locale/lang/zh-CN.mjs': [[/\{[\s\S]+\}(?=;\s*export)/, '{ cancel: "取消", confirm: "确认", vanCascader: { select: "请选择" } }']],
  // signs of a font, which would be read out among the words beside them. None has a badge, which would load with the start
  'icon/Icon.mjs': [
    [/import \{ Badge \} from [^;]+;/, ''],
    [/Badge, _mergeProps\(\{\s*"dot": dot,\s*"tag": tag,/, 'tag, _mergeProps({ "aria-hidden": true,'],
    ['"content": badge', ''],
    // its one look needs no theme, which would load with the start
    [/import \{ CONFIG_PROVIDER_KEY \} from [^;]+;/, ''],
    ['inject(CONFIG_PROVIDER_KEY, null)', 'null'],
  ],
  'image-preview/ImagePreview.mjs': [['"role": "button",', '"role": "button", "aria-hidden": null, "aria-label": "关闭", "tabindex": 0,']],
  'image-preview/ImagePreviewItem.mjs': [['"fit": "contain",', '"fit": "contain", "alt": "图片",']],
  // whoever can't see a sheet or dialog open hears it: see core/screens/modal.ts. A tap beside it is a button with a name
  'popup/Popup.mjs': [
    ['"role": "dialog",', '"role": "dialog", "aria-modal": props.overlay || void 0,'],
    ['role: props.closeOnClickOverlay ? "button" : void 0,', 'role: props.closeOnClickOverlay ? "button" : void 0, "aria-label": props.closeOnClickOverlay ? "隐藏弹层" : void 0,'],
  ],
}
const changedKit: Plugin = {
  name: 'vant-changes',
  transform(code, id) {
    const file = Object.keys(kitChanges).find((name) => id.replace(/\?.*/, '').endsWith(`vant/es/${name}`))
    if (!file) return
    return kitChanges[file]!.reduce((text, [from, to]) => {
      const changed = text.replace(from, to)
      if (changed === text) this.error(`${file} of the kit no longer has ${String(from)}: see kitChanges`)
      return changed
    }, code)
  },
}

/** What must not wait for the app stands in the page itself. The app loads meanwhile, and starts when that is painted. */
const early: Plugin = {
  name: 'early',
  transformIndexHtml: {
    order: 'post',
    async handler(html) {
      if (!html.includes('<!-- early.ts -->')) return html
      const lib = { entry: path('./src/early.ts'), formats: ['iife' as const], name: 'early' }
      const [built] = [await build({ configFile: false, publicDir: false, logLevel: 'warn', build: { write: false, lib, target } })].flat()
      const code = built && 'output' in built ? built.output[0].code : ''
      return html.replace('<!-- early.ts -->', () => `<script>${code}</script>`)
    },
  },
}

export default defineConfig({
  base: './',
  resolve: { alias: { '@': path('./src') } },
  plugins: [
    iconFont,
    changedKit,
    ...components(),
    plainScripts,
    early,
    sandboxPlugin(),
  ],
  optimizeDeps: { include: ['vant/es'] },
  build: { chunkSizeWarningLimit: 800, modulePreload: false, target },
})
