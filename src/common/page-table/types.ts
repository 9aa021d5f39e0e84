/** How the app opens and dresses one page. */
export interface PageEntry {
  /** the text of the title bar */
  title: string
  /** `own`: the page draws its header itself, and the app adds no title bar */
  header?: 'own'
  /** how far the header lets the page shine through; only the page's own header can use it */
  transparent?: 'auto' | 'always'
  /** colours of the title bar and of its text, white and black when not given */
  background?: string
  color?: 'white'
  /** colour behind the page */
  window?: string
  /** whether a pull from the top refreshes the page */
  pullDown?: true
  /**
   * which field of the global state takes the `channelId` that the page is opened with: the one of
   * that name when not given. `none`: the page ignores it, or keeps it to itself
   */
  channelTo?: 'channel' | 'none'
}

export type PageTable = Record<string, PageEntry>
