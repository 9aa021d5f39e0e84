/*
 * Finds the text of a fixed web page in the service's web folders and dresses it as a whole HTML
 * document. The list of folders is made once, on loading, while a page's text is read anew for
 * each call.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const service = fileURLToPath(new URL('..', import.meta.url))
/**
 * The empty name stands for the service's own web/, which is therefore searched before those of
 * the areas.
 */
const folders = ['', ...readdirSync(service)]
  .map((area) => join(service, area, 'web'))
  .filter((folder) => existsSync(folder))

/** A web page of the operator's: its text lies in web/, or in the web/ of its area, beginning with its heading. */
export function readWebPage(path: string): { text: string; isFound: boolean } {
  // A path with other characters or ".." becomes false, skips the search and ends as the page that
  // says it is missing.
  const name = /^[\w/.-]+$/.test(path) && !path.includes('..') && path.replace(/\.html$/, '')
  const file = name && folders.map((one) => `${one}${name}.html`).find((one) => existsSync(one))
  const content = file
    ? readFileSync(file, 'utf8')
    : '<h1>页面不存在</h1><p>您要看的页面已经搬走或下线了。</p>'
  return { text: dress(content), isFound: Boolean(file) }
}

/** Makes a whole page of its content. */
export function dress(content: string): string {
  // The dot matches no line break, so a heading that spans lines leaves the title empty.
  const title = /<h1>(.*?)<\/h1>/.exec(content)?.[1] ?? ''
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<style>
  body { margin: 0; padding: 20px 20px 48px; background: #fff; color: #2b2625;
    font: 0.9375rem/1.8 system-ui, 'PingFang SC', 'Noto Sans CJK SC', sans-serif; }
  h1 { margin: 4px 0 16px; font-size: 1.3125rem; line-height: 1.4; }
  h2 { margin: 28px 0 8px; font-size: 1.0625rem; }
  p, ul, ol { margin: 0 0 12px; }
  ul, ol { padding-left: 20px; }
  li { margin-bottom: 4px; }
  small { color: #76696a; }
</style>
${content}
</html>`
}
