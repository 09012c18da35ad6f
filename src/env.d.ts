/// <reference types="vite/client" />
/// <reference types="unplugin-icons/types/vue" />

declare module '*.md' {
  const text: import('vue').Component
  export default text
}
