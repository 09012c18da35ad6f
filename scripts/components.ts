import vue from '@vitejs/plugin-vue'
import { VantResolver } from '@vant/auto-import-resolver'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { markdownTexts } from './markdown.ts'

/** What makes components of our files, for the app and for the checks of its rules, whose pages nobody sees: they need no styles. */
export const components = ({ importStyle = true } = {}) => [
  markdownTexts,
  // no component, of ours or of the kit, is written in the older way
  vue({ features: { optionsAPI: false }, include: /\.(vue|md)$/, template: { compilerOptions: { isCustomElement: (tag) => tag === 'wx-open-launch-weapp' } } }),
  Components({ dts: false, dirs: [], resolvers: [VantResolver({ importStyle })] }),
  // words stand beside them, or the button has a name
  Icons({ compiler: 'vue3', scale: 1, iconCustomizer: (_set, _icon, props) => void (props['aria-hidden'] = 'true') }),
]
