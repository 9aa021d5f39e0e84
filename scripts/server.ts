import { readFileSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { compress } from 'hono/compress'
import { pageSettings, readSettings, type Settings } from '../rules/settings'
import { createService } from '../service/app'
import { allowScripts } from '../service/core/protection'
import { Store } from '../service/core/store'
import { claim, ownPlace } from './claim.mjs'
import { pictureBase } from './frame'

/** Serves the built app and the local service at one port, and gives the address. */
export async function startServer(
  settings: Settings,
  service = createService(settings),
): Promise<{ address: string; stop: () => void }> {
  service.use(compress())
  service.on('GET', ['/', '/index.html'], ({ html, header }) => {
    // read each time, since another command may build the app anew
    const index = writeSettings(readFileSync('build/app/index.html', 'utf8'), settings)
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
 * The settings of this start, which keeps the data to itself. They have the file's own place, since its
 * log and pictures lie beside it. Whoever stops the app finds all data in the file, where it can be
 * changed by hand.
 */
export async function prepareStart(): Promise<Settings> {
  try {
    const settings = readSettings(process.env)
    const dataFile = ownPlace(settings.dataFile)
    if (!(await claim(dataFile))) {
      throw new Error(`The app runs already, with the data in ${dataFile}. To start a second one,
write before the command: PORT=5181 DATA_FILE=data/second.json`)
    }
    foldLog(dataFile)
    process.on('exit', () => foldLog(dataFile))
    for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit())
    return { ...settings, dataFile }
  } catch (failure) {
    console.error((failure as Error).message)
    process.exit(1)
  }
}

/** Reading the data folds its log into the file. */
function foldLog(dataFile: string): void {
  try {
    void new Store(dataFile)
  } catch (failure) {
    throw new Error(`DATA_FILE can't be used, and stays as it is: ${(failure as Error).message}`, {
      cause: failure,
    })
  }
}

/** Hands the page its settings, and its frame the address of the pictures. */
export function writeSettings(html: string, settings: Settings): string {
  const text = JSON.stringify(pageSettings(settings)).replaceAll('<', '\\u003c')
  return html
    .replace('id="settings">', () => `id="settings">${text}`)
    .replaceAll(pictureBase, () => settings.pictureBase)
}
