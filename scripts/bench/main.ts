import { createApp } from 'vue'
import 'vant/es/style/base.css'
import '../../src/ui/base.css'
import '../../src/ui/theme.css'
import Floor from './Floor.vue'

createApp(Floor).mount('#app')
