import { createServer, type Plugin } from 'vite'

/** Stands for the address of the operator's pictures, which the server knows when it starts. */
export const pictureBase = 'http://pictures.invalid'

/**
 * Writes the top of the home tab into the built index.html, so that it shows before any code has
 * run. Vue takes its place as soon as it can.
 */
export const frame: Plugin = {
  name: 'frame',
  apply: 'build',
  transformIndexHtml: {
    order: 'post',
    async handler(html) {
      const top = await renderTop()
      return html
        .replace('<!-- the top of the home tab -->', () => top)
        .replace(/<script type="module" crossorigin src="(.+?)"><\/script>/, startCode)
    },
  },
}

/** The code is fetched at once. It holds up the screen while it starts, so the top is drawn first. */
const startCode = (
  _: string,
  file: string,
) => `<link rel="modulepreload" crossorigin href="${file}">
    <script type="module">
      const wait = (time) => new Promise((resolve) => setTimeout(resolve, time))
      if (isHome) {
        await Promise.race([frame.querySelector('img').decode().catch(() => {}), wait(400)])
        // the second frame begins once the first is on screen
        await new Promise(requestAnimationFrame)
        await new Promise(requestAnimationFrame)
        await wait()
      }
      import('${file}')
    </script>`

async function renderTop(): Promise<string> {
  // what the parts read of a browser
  const textContent = JSON.stringify({ pictureBase })
  Object.assign(globalThis, {
    document: { getElementById: () => ({ textContent }) },
    location: { origin: pictureBase },
  })
  const vite = await createServer({
    server: { middlewareMode: true, hmr: false, ws: false, watch: null },
    // else a build would take away what a running `npm run dev` has prepared for the browser
    optimizeDeps: { noDiscovery: true },
    appType: 'custom',
    logLevel: 'warn',
  })
  try {
    const { default: render } = await vite.ssrLoadModule('/src/pages/home/index/frame.ts')
    return await render()
  } finally {
    await vite.close()
    Reflect.deleteProperty(globalThis, 'document')
    Reflect.deleteProperty(globalThis, 'location')
  }
}
