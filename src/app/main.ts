import '@/platform/olderPhones'
import '@/platform/lateStyles'
import { createApp } from 'vue'
import '@/platform/mouse'
import '@/styles/base.css'
import { pageEntry, tabs } from '@/common/page-table'
import { askUntilAnswered } from '@/platform/connection'
import { startPages, topPage } from '@/platform/pages'
import App from './App.vue'
import { loadScreen } from './pageFiles'
import { loadRewardSettings } from './rewardSettings'
import { installServices } from './services'
import { start } from './start'

startPages({
  tabs: tabs.map(({ pagePath }) => `/${pagePath}`),
  exists: (route) => Boolean(pageEntry(route)),
})

const app = createApp(App)
installServices(app)
start()
askUntilAnswered(loadRewardSettings)
// the frame in index.html stands until there is a page to take its place
loadScreen(topPage.value!.route)
  .catch(() => console.debug('the page will say that it could not be loaded'))
  .finally(() => app.mount('#app'))

// what the tab bar leads to is there before it is tapped: its middle button first, then the tabs
setTimeout(async () => {
  performance.mark('first screen')
  const routes = tabs.map(({ pagePath }) => `/${pagePath}`)
  for (const route of ['/pages/yuyue/yuyue', '/pages/login/login', ...routes]) {
    await loadScreen(route).catch(() => console.debug(`${route} will be loaded when it opens`))
  }
  for (const { iconPath, selectedIconPath } of tabs) {
    for (const icon of [iconPath, selectedIconPath]) new Image().src = `/${icon}`
  }
}, 300)
