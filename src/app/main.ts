import { createApp } from 'vue'
import '@/styles/base.css'
import { pageEntry, tabs } from '@/common/page-table'
import { startPages } from '@/platform/pages'
import App from './App.vue'
import { loadScreen } from './pageFiles'
import { installServices } from './services'
import { start } from './start'

startPages({
  tabs: tabs.map(({ pagePath }) => `/${pagePath}`),
  exists: (route) => Boolean(pageEntry(route)),
})

const app = createApp(App)
installServices(app)
app.mount('#app')
start()

// the button in the middle of every tab leads here, so these pages are there before it is tapped
setTimeout(() => {
  void loadScreen('/pages/yuyue/yuyue')
  void loadScreen('/pages/login/login')
}, 300)
