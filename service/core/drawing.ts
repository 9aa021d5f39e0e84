/**
 * How the operator's pictures are drawn. A `subject` is a coloured illustration, named as at
 * https://icon-sets.iconify.design/fluent-emoji-flat or in `illustrations.ts`; `words` stand in the
 * picture as they are: none belong in one that a page crops.
 */
export interface Drawing {
  /**
   * `icon`: the subject alone; `title`: the words alone, as a heading; `button`: white words on a
   * rounded ground; `tile`: the subject on a soft
   * ground, as for goods and articles; `banner`: words and subject side by side
   */
  kind: 'icon' | 'title' | 'button' | 'tile' | 'banner'
  subject?: string
  words?: string
  /** smaller words below the others */
  more?: string
  /** the colour of the ground, or of a title's words */
  colour?: string
  /** width and height; a banner is 700 × 280 and a tile 400 × 400 when not given */
  size?: [number, number]
  /**
   * its width as a PNG file: for the many icons of a first screen, since a phone takes ten times as
   * long to read an SVG. Only for what has no words, as a server may lack the letters
   */
  pixels?: number
}

/**
 * By the picture's path below the picture base; a key that ends with "*" stands for all that begin
 * so. A text is the picture itself, as SVG.
 */
export type Drawings = Record<string, Drawing | string>

export const icon = (subject: string): Drawing => ({ kind: 'icon', subject })

export const title = (words: string, colour = '#2b2625'): Drawing => ({
  kind: 'title',
  words,
  colour,
})

export const tile = (subject: string, colour: string, size?: [number, number]): Drawing => ({
  kind: 'tile',
  subject,
  colour,
  ...(size && { size }),
})

/** Draws banners as wide as the screen, all of this height. */
export const banners =
  (height: number) =>
  (words: string, more: string, subject: string, colour: string): Drawing => ({
    kind: 'banner',
    words,
    more,
    subject,
    colour,
    size: [750, height],
  })
