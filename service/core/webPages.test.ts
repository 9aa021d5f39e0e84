/*
 * Checks both sources of web pages through one service: a page that an area builds from the
 * request, and pages whose text lies in files.
 */
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { html } from 'hono/html'
import { expect, test } from 'vitest'
import { readSettings } from '../../rules/settings'
import { createService } from '../app'
import { areas } from '../areas'
import { testWorld } from '../testing'

test('areas bring fixed web pages and such with content of their own, which stays text', async () => {
  // The array is shared by the whole module, so this area stays in it after the test.
  areas.push({
    endpoints: {},
    webPages: {
      '/mobile/h5/rate.html': ({ text }) =>
        html`<h1>比例</h1>
          <p>${text('rate')}</p>`,
    },
  })
  const service = createService(
    readSettings({ DATA_FILE: join(tmpdir(), 'no-web-pages.json') }),
    testWorld(),
  )
  const read = async (path: string) => (await service.request(path)).text()
  // The query decodes to "5<script>"; the html template escapes it when the value is put in.
  const page = await read('/mobile/h5/rate.html?rate=5%3Cscript%3E')
  expect(page).toContain('<title>比例</title>')
  expect(page).toContain('<p>5&lt;script&gt;</p>')
  expect(await read('/web/h5/ostravin/fuwu.html')).not.toContain('页面不存在')
  expect((await service.request('/mobile/h5/none.html')).status).toBe(404)
})
