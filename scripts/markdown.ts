import MarkdownIt from 'markdown-it'
import cjkFriendly from 'markdown-it-cjk-friendly'
import type { Plugin } from 'vite'

// clause numbers are typed, so "1." and deep indents are plain text
const markdown = new MarkdownIt({ html: true }).use(cjkFriendly).disable(['list', 'code'])

/** "1) …" and "a) …" are cases of the clause above them. */
const markCases = (html: string) => html.replace(/<p>(?=(<strong>)?[\da-z]\) )/g, '<p class="case">')

/** A text in Markdown as a component. Its first line is the title; `{{ operator.company }}` and the like are settings. */
export function toComponent(source: string) {
  const [, title, body] = /^# (.+)\n([^]*)$/.exec(source) ?? []
  if (!title || !body) throw new Error('A text begins with "# " and its title.')
  return `<script setup>
import { settings } from '@/core/servers/settings'
import LegalText from '@/legal/LegalText.vue'
const { operator, servicePhone } = settings
</script>
<template><LegalText title="${title}">${markCases(markdown.render(body))}</LegalText></template>`
}

/** Goes before the plugin that compiles components, which must include `.md`. */
export const markdownTexts: Plugin = {
  name: 'markdown-texts',
  enforce: 'pre',
  transform: (code, id) => (id.endsWith('.md') ? toComponent(code) : undefined),
  handleHotUpdate(change) {
    if (!change.file.endsWith('.md')) return
    const { read } = change
    change.read = async () => toComponent(await read())
  },
}
