import { readdirSync } from 'node:fs'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

/**
 * The features as they stand on each other, the highest first: each may use those below it, never one above. To go up,
 * open the other's screen by its route. What two features need stands below both.
 */
const floors = [
  'gallery', 'shell', 'centre', 'messages', 'reports',
  'learning', 'activity', 'analytics', 'workbench', 'team', 'membership', 'zones', 'material', 'goods',
  'earnings', 'invoice', 'aftersale', 'checkout', 'import', 'orders',
  'home', 'coupons', 'address', 'wallet', 'account', 'legal',
]
const homeless = readdirSync('src', { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && !['core', 'ui', ...floors].includes(entry.name))
if (homeless.length) throw new Error(`eslint.config.js: which features may use ${homeless.map(({ name }) => name)}?`)

const sandbox = { group: ['**/sandbox/**'], message: 'The product knows nothing of the sandbox.' }
const house = (files, patterns) => ({
  files,
  rules: { 'no-restricted-imports': ['error', { patterns: [sandbox, ...patterns] }] },
})

export default ts.config(
  { ignores: ['dist', 'node_modules', 'public', 'test-results'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  {
    linterOptions: { reportUnusedDisableDirectives: 'error' },
    rules: {
      'no-undef': 'off', // the type check does it better
      'no-empty-pattern': 'off', // fixtures of the browser tests need it
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
      'vue/multi-word-component-names': 'off',
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/html-self-closing': 'off',
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/first-attribute-linebreak': 'off',
      'vue/attributes-order': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'vue/no-mutating-props': ['error', { shallowOnly: true }], // a screen's pieces may work on its state
    },
  },
  { files: ['src/ui/RichText.vue'], rules: { 'vue/no-v-html': 'off' } },
  // arrows point one way: features → ui → core
  house(['src/core/**'], [{ group: ['@/*', '!@/core', '../../*'], message: 'core knows neither ui nor features.' }]),
  house(['src/ui/**'], [{ group: ['@/*', '!@/core', '!@/ui', '../../*'], message: 'ui knows no feature.' }]),
  ...floors.flatMap((feature, floor) => {
    const above = floors.slice(0, floor)
    const others = floors.filter((other) => other !== feature)
    const message = `${feature} stands below it: see the floors in eslint.config.js.`
    const apart = (files, up) =>
      house([files], [
        { group: others.flatMap((other) => [`@/${other}/**`, `${up}${other}/**`]), message: 'Use another feature through its index.ts.' },
        // an own folder may be called like another feature
        ...(above.length ? [{ regex: `^(@/|${up})(${above.join('|')})$`, message }] : []),
      ])
    const lazily = { selector: `ImportExpression[source.value=/^@.(${above.join('|')})(?!\\w)/]`, message }
    return [
      apart(`src/${feature}/*`, '../'),
      apart(`src/${feature}/*/**`, '../../'),
      { files: [`src/${feature}/**`], rules: above.length ? { 'no-restricted-syntax': ['error', lazily] } : {} },
    ]
  }),
)
