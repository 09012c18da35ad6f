import './core/phone/oldPhones'
import { createApp } from 'vue'
import 'vant/es/style/base.css'
import './ui/base.css'
import './ui/theme.css'
import App from './App.vue'
import { installGuards } from './core/screens/guards'
import { addScreens, router } from './core/screens/router'
import { $tool } from './core/screens/tool'
import { token } from './core/servers/session'
import { missingSettings } from './core/servers/settings'
import { tabs } from './tabs'

const root = document.getElementById('app-box')!
const missing = missingSettings()

if (missing.length) {
  root.textContent = `settings.js: ${missing.join(', ')}`
} else {
  const app = createApp(App)
  // a button's handler needs no `catch`: what a tap has asked for and didn't get is told here
  app.config.errorHandler = $tool.showFailure
  installGuards()
  addScreens(tabs, () => import('./routes').then(({ routes }) => routes))
  if (import.meta.env.DEV)
    router.addRoute({ path: '/gallery', name: 'gallery', component: () => import('./gallery/Gallery.vue'), meta: { title: '组件', keepAlive: true } })
  app.use(router).mount(root)
  // there before the first thing to say, which may be that the network is gone; then what most members go on to
  setTimeout(async () => {
    await import('./core/screens/dialogs')
    if (token.get()) await Promise.all([import('./orders/list/OrderList.vue'), import('./core/screens/buttonSheet')])
  }, 3000)
  // members can read agreements without a network, too; in the shell they lie on the phone
  if (location.protocol !== 'file:') setTimeout(() => token.get() && Promise.all([import('./legal/ReadText.vue'), import('./legal/texts')]), 10_000)
}
