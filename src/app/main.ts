import { createApp } from 'vue'
import '@/platform/mouse'
import '@/styles/base.css'
import { pageEntry, tabs } from '@/common/page-table'
import { startPages, topPage } from '@/platform/pages'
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
start()
// the frame in index.html stands until there is a page to take its place
loadScreen(topPage.value!.route)
  .catch(() => console.debug('the page will say that it could not be loaded'))
  .finally(() => app.mount('#app'))

// the button in the middle of every tab leads here, so these pages are there before it is tapped
setTimeout(() => {
  performance.mark('first screen')
  for (const route of ['/pages/yuyue/yuyue', '/pages/login/login']) {
    loadScreen(route).catch(() => console.debug(`${route} will be loaded when it opens`))
  }
}, 300)
