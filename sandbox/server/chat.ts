import { plain, visitor, type Answers } from './answer'

const script = `
  let data = '[]'
  const room = new URL('room', document.currentScript.src)
  window.ysf = (action, visitor) => {
    if (action === 'config') data = visitor.data
    else return room + '?data=' + encodeURIComponent(data)
  }`

const room = (facts: string) => `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<style>body { margin: 0; padding: 16px; background: #f3f3fb; font: 15px/22px sans-serif }
p { width: fit-content; max-width: 80%; margin: 0 0 12px; padding: 10px 12px; border-radius: 12px; background: #fff }
small { color: #77727e }</style>
<p>这是沙盒里的客服页面：没有人回复，也不能输入。正式环境会在这里打开在线客服。</p><small>${facts}</small>`

/** The outside customer service: its script and its chat. */
export const chat: Answers = {
  'GET chat/service.js': visitor(() => new Response(script, { headers: { 'Content-Type': 'text/javascript' } })),
  'GET chat/room': visitor(({ query }) => {
    const facts = JSON.parse(query.data ?? '[]') as { label: string; value: string }[]
    return new Response(room(plain(facts.map(({ label, value }) => `${label} ${value}`).join('，'))), { headers: { 'Content-Type': 'text/html' } })
  }),
}
