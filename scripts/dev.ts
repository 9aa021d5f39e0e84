/*
 * Runs the app for development: Vite serves the page and its code, and a middleware in the same
 * server answers the service's calls. prepareStart has to come first, since it claims the data
 * file and ends the process when another one has it. The settings it gives then go into the page,
 * the service and the server alike.
 */
import { getRequestListener } from '@hono/node-server'
import { createServer, type Plugin } from 'vite'
import { readSettings } from '../rules/settings'
import { closedFiles } from './closedFiles'
import { addressOf, prepareStart, writeSettings } from './server'

const settings = await prepareStart()

/**
 * The service in use, with the createService that made it. Unchanged code gives the same function
 * again, so the service lives on between requests.
 */
let current: { createService: unknown; answer: ReturnType<typeof getRequestListener> } | undefined

/** Answers the app's calls beside Vite. A change of the service's code starts it anew. */
const localService: Plugin = {
  name: 'local-service',
  transformIndexHtml: (html) => writeSettings(html, settings),
  configureServer(server) {
    server.middlewares.use(async (request, response, next) => {
      try {
        const { createService, servicePaths } = await server.ssrLoadModule('/service/app.ts')
        // Whatever isn't a call of the service goes on to Vite.
        if (!servicePaths.test(request.url)) return next()
        if (current?.createService !== createService) {
          current = { createService, answer: getRequestListener(createService(settings).fetch) }
        }
        void current!.answer(request, response)
      } catch (failure) {
        // Code that fails to load ends up in Vite's error handling, and the next request tries
        // again.
        next(failure)
      }
    })
  },
}

// a link to the data file has a name of its own
const deny = await closedFiles(settings.dataFile, readSettings(process.env).dataFile)
/**
 * With strictPort a taken port is an error. Vite would otherwise move to the next one, and the
 * address printed below would be wrong.
 */
const server = await createServer({
  plugins: [localService],
  server: { port: Number(settings.port), strictPort: true, host: settings.listen, fs: { deny } },
})
await server.listen()
console.log(`The app runs at\n${addressOf(settings)}`)
