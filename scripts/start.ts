import { readSettings } from '../rules/settings'
import { buildApp } from './build'
import { startServer } from './server'

const settings = readSettings(process.env)
await buildApp()
try {
  const { address } = await startServer(settings)
  console.log(`The app runs at\n${address}`)
  if (!settings.apiBase) console.log(`The code of every SMS is ${settings.smsCode}.`)
} catch (failure) {
  if ((failure as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw failure
  console.error(`Port ${settings.port} is taken; choose another one: PORT=5181 npm start`)
  process.exit(1)
}
