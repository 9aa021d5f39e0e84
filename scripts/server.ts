import { readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { compress } from 'hono/compress'
import { pageSettings, type Settings } from '../rules/settings'
import { createService } from '../service/app'
import { allowScripts } from '../service/core/protection'
import { Store } from '../service/core/store'
import { claim, ownPlace } from './claim'
import { pictureBase } from './frame'

/** Serves the built app and the local service at one port, and gives the address. */
export async function startServer(
  settings: Settings,
  service = createService(settings),
): Promise<{ address: string; stop: () => void }> {
  const index = writeSettings(readFileSync('build/app/index.html', 'utf8'), settings)

  service.use(compress())
  service.on('GET', ['/', '/index.html'], ({ html, header }) => {
    header('Cache-Control', 'no-cache')
    return html(index, 200, allowScripts(index))
  })
  service.use(
    serveStatic({
      root: 'build/app',
      // the names of built files change with their content
      onFound: (path, { header }) =>
        header(
          'Cache-Control',
          path.includes('assets') ? 'max-age=31536000, immutable' : 'max-age=3600',
        ),
    }),
  )

  return new Promise((resolve, reject) => {
    const server = serve(
      { fetch: service.fetch, port: Number(settings.port), hostname: settings.listen },
      ({ port }: AddressInfo) =>
        resolve({
          address: addressOf({ ...settings, port: `${port}` }),
          stop: () => server.close(),
        }),
    )
    server.on('error', reject)
  })
}

/** Where this machine's browser finds the app. */
export function addressOf({ listen, port }: Settings): string {
  const isEverywhere = ['0.0.0.0', '::'].includes(listen)
  const host = listen.includes(':') ? `[${listen}]` : listen
  return `http://${isEverywhere ? 'localhost' : host}:${port}`
}

/**
 * Keeps the data to this start of the app, and gives the settings with the file's own place, since
 * its log and pictures lie beside it. Whoever stops the app finds all data in the file, where it can
 * be changed by hand.
 */
export async function keepData(settings: Settings): Promise<Settings> {
  const dataFile = ownPlace(settings.dataFile)
  if (!(await claim(dataFile))) {
    console.error(`The app runs already, with the data in ${dataFile}. To start a second one,`)
    console.error('write before the command: PORT=5181 DATA_FILE=data/second.json')
    process.exit(1)
  }
  // reading the data folds its log into the file
  process.on('exit', () => new Store(dataFile))
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit())
  return { ...settings, dataFile }
}

/** Hands the page its settings, and its frame the address of the pictures. */
export function writeSettings(html: string, settings: Settings): string {
  const text = JSON.stringify(pageSettings(settings)).replaceAll('<', '\\u003c')
  return html
    .replace('id="settings">', () => `id="settings">${text}`)
    .replaceAll(pictureBase, () => settings.pictureBase)
}
