/*
 * Prepares the settings, builds the app and then serves it. A port or address that can't be used
 * ends in a hint and exit code 1, and other failures of the server's start are thrown on.
 */
import { buildApp } from './build'
import { prepareStart, startServer } from './server'

const settings = await prepareStart()
await buildApp()
try {
  const { address } = await startServer(settings)
  console.log(`The app runs at\n${address}`)
  if (!settings.apiBase) console.log(`The code of every SMS is ${settings.smsCode}.`)
} catch (failure) {
  // A failure without a code counts as '' and so is thrown again below.
  const { code = '' } = failure as NodeJS.ErrnoException
  const { port, listen } = settings
  const isPort = ['EADDRINUSE', 'EACCES', 'ERR_SOCKET_BAD_PORT'].includes(code)
  const isAddress = ['EADDRNOTAVAIL', 'EINVAL', 'ENOTFOUND', 'EAI_AGAIN'].includes(code)
  if (!isPort && !isAddress) throw failure
  const reason = code === 'EADDRINUSE' ? 'is taken' : "can't be used"
  console.error(
    isPort
      ? `Port ${port} ${reason}; choose another one: PORT=5181 npm start`
      : `LISTEN=${listen} is no address of this machine; without it the app runs for this machine alone`,
  )
  process.exit(1)
}
