import DOMPurify from 'dompurify'

const tags =
  'a abbr b blockquote br code div em figcaption figure h1 h2 h3 h4 h5 h6 hr i img li ol p pre s section small span strong sub sup table tbody td th thead tr u ul video'
const attributes = 'align alt colspan controls height href poster rowspan src style title width'

/** Keeps the text, pictures, links and styles of a piece of HTML, and nothing that could act. */
export function cleanHtml(html: string): string {
  return DOMPurify.sanitize(html, {
    ALLOWED_TAGS: tags.split(' '),
    ALLOWED_ATTR: attributes.split(' '),
    ALLOW_DATA_ATTR: false,
    ALLOW_ARIA_ATTR: false,
  })
}
