import { readdirSync } from 'node:fs'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'

const features = readdirSync('src', { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && !['core', 'ui'].includes(entry.name))
  .map((entry) => entry.name)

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
    },
  },
  { files: ['src/ui/RichText.vue'], rules: { 'vue/no-v-html': 'off' } },
  // arrows point one way: features → ui → core
  house(['src/core/**'], [{ group: ['@/*', '!@/core', '../*'], message: 'core knows neither ui nor features.' }]),
  house(['src/ui/**'], [{ group: ['@/*', '!@/core', '!@/ui', '../../*'], message: 'ui knows no feature.' }]),
  ...features.flatMap((feature) => {
    const others = features.filter((other) => other !== feature)
    const apart = (files, up) =>
      house([files], [{
        group: others.flatMap((other) => [`@/${other}/**`, `${up}${other}/**`]),
        message: 'Use another feature through its index.ts.',
      }])
    // a feature's own folders may be called like another feature
    return [apart(`src/${feature}/*`, '../'), apart(`src/${feature}/*/**`, '../../')]
  }),
)
