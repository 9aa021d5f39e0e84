import { basename } from 'node:path'
import { resolveConfig } from 'vite'

/**
 * What Vite hands out to nobody: its own list, what other starts keep in the folder for data, and the
 * data file under each of its names, with its log and older ones beside it.
 */
export async function closedFiles(...dataFiles: string[]): Promise<string[]> {
  const { server } = await resolveConfig({ configFile: false }, 'serve')
  const names = dataFiles.map((file) => basename(file).replace(/[^\w.-]/g, '\\$&'))
  return [...server.fs.deny, '**/data/*.json*', ...names.map((name) => `${name}*(.log|.new|.old)`)]
}
