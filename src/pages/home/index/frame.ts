import { createSSRApp, h } from 'vue'
import { renderToString } from 'vue/server-renderer'
import EntryGrid from './parts/EntryGrid.vue'
import TopBanner from './parts/TopBanner.vue'

/** The top of the home tab as HTML, as everybody sees it before the service has answered. */
export default function renderTop(): Promise<string> {
  const top = () => [h(TopBanner, { birthday: false, hasGift: false }), h(EntryGrid)]
  return renderToString(createSSRApp({ render: top }))
}
