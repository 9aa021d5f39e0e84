import { readSettings } from '../rules/settings'
import { buildApp } from './build'
import { keepData, startServer } from './server'

const settings = await keepData(readSettings(process.env))
await buildApp()
try {
  const { address } = await startServer(settings)
  console.log(`The app runs at\n${address}`)
  if (!settings.apiBase) console.log(`The code of every SMS is ${settings.smsCode}.`)
} catch (failure) {
  const { code = '' } = failure as NodeJS.ErrnoException
  if (!['EADDRINUSE', 'EACCES', 'ERR_SOCKET_BAD_PORT'].includes(code)) throw failure
  const reason = code === 'EADDRINUSE' ? 'is taken' : "can't be used"
  console.error(`Port ${settings.port} ${reason}; choose another one: PORT=5181 npm start`)
  process.exit(1)
}
