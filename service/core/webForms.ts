import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import type { Settings } from '../../rules/settings'
import { content, type Store } from './store'
import { readWebPage } from './webPages'

interface Feedback {
  sentAt: number
  content: string
  contact: string
}

const feedback = content<Feedback[]>('feedback', () => [])

/**
 * The operator's forms, which an `itemid` names; what people write is kept. Beside the operator's own
 * service nobody would read it, and the sender is told so.
 */
export function webForms(store: Store, { apiBase }: Settings): Hono {
  const service = new Hono()
  const path = '/web/form/index.php'

  service.get(path, ({ req, html }) => {
    const page = readWebPage(`/form/${req.query('itemid')}`)
    return html(page.text, page.isFound ? 200 : 404)
  })

  service.post(path, bodyLimit({ maxSize: 16 * 1024 }), async ({ req, html }) => {
    if (apiBase) return html(readWebPage('/form/not-sent').text)
    const form = await req.formData()
    const read = (name: string) => String(form.get(name) ?? '').trim()
    const entry = { sentAt: store.now(), content: read('content'), contact: read('contact') }
    if (entry.content) store.change(() => feedback(store).push(entry))
    return html(readWebPage('/form/thanks').text)
  })
  return service
}
