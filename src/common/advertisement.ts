/** An advertisement as the service sends it; a tap on it is a navigation command. */
export interface Advertisement {
  image_src: string
  /** a route, a web address or an older path form; without one a tap does nothing */
  url?: string
  /** the name of the command */
  introduce?: string
  /** the community tab */
  note?: string
  /** the colour of the title bar */
  image_alt?: string
  /** the id by which the tap is counted */
  aid?: string
}
