/*
 * Draws a film of nine seconds on a canvas in a browser and records it there as MP4. Node only
 * prepares the pictures as SVG text, with a time and a way for each, and hands them to the page.
 * The page plays them against the clock while a recorder listens, and gives the film back as
 * base64 text, which is then written to the file.
 */
import { writeFileSync } from 'node:fs'
import { place, svg, write } from '../service/core/svg'
import { openBrowser } from './browser'

/**
 * Records the film of the projects for stray animals. That takes place in real time, so no two films
 * are quite the same.
 */
const file = 'public/static/film/stray.mp4'
const width = 750
const height = 420

/** Something that moves through the film: when it is there, in seconds, and the way that it takes. */
interface Actor {
  picture: string
  /**
   * Seconds from the start of the film, which ends at 9.
   */
  at: [start: number, end: number]
  x: [from: number, to: number]
  y: [from: number, to: number]
}

/**
 * The position is that of the picture's upper left corner, and side is both its width and its
 * height.
 */
const actor = (
  subject: string,
  at: Actor['at'],
  x: Actor['x'],
  y: Actor['y'],
  side = 150,
): Actor => ({
  picture: svg(side, side, place(subject, 0, 0, side)),
  at,
  x,
  y,
})
/**
 * As wide as the film with the words in its middle, so it stays at x 0 and only fades in and out.
 */
const caption = (words: string, at: Actor['at']): Actor => ({
  picture: svg(
    width,
    60,
    write(words, width / 2, 42, 34, 'text-anchor="middle" font-weight="700"', '#5b3a1c'),
  ),
  at,
  x: [0, 0],
  y: [346, 346],
})

const ground = svg(
  width,
  height,
  `<rect width="${width}" height="${height}" fill="#ffe9cf"/><circle cx="610" cy="90" r="46" fill="#ffc65c"/>
  <path d="M0 250q190-80 380-20t370-30v220H0z" fill="#f9d6a8"/><rect y="300" width="${width}" height="120" fill="#fff4e4"/>`,
)
/**
 * Later ones are drawn over earlier ones: the package comes after the clothes, which vanish behind
 * it as they fall.
 */
const actors: Actor[] = [
  caption('旧衣装进箱子', [0, 3]),
  actor('t-shirt', [0, 1.4], [310, 310], [-120, 150], 130),
  actor('jeans', [1, 2.6], [310, 310], [-120, 150], 130),
  actor('package', [0, 3.2], [290, 290], [150, 150], 170),
  caption('换成它们的一餐', [3, 6]),
  actor('animal-food', [3, 6], [200, 150], [165, 175], 130),
  actor('bone', [3.4, 6], [400, 480], [180, 190], 110),
  actor('bowl-with-spoon', [4, 9], [310, 310], [190, 190], 120),
  caption('谢谢你，它们吃饱了', [6, 9]),
  actor('cat', [5.6, 9], [-160, 140], [140, 140], 170),
  actor('dog', [5.8, 9], [750, 440], [140, 140], 170),
  actor('red-heart', [7.2, 9], [340, 340], [150, 50], 70),
]

const browser = await openBrowser()
const page = await browser.newPage()
const film = await page.evaluate(
  // runs in the browser, where the helper that the compiler adds to named functions is missing
  async ({ size, drawing, moving }) => {
    const canvas = Object.assign(document.createElement('canvas'), size)
    const context = canvas.getContext('2d')!
    // The ground comes first, so the picture of actor number index is at index + 1.
    const pictures: HTMLImageElement[] = []
    for (const shapes of [drawing, ...moving.map((one) => one.picture)]) {
      const picture = new Image()
      picture.src = `data:image/svg+xml,${encodeURIComponent(shapes)}`
      // Only a decoded picture can be drawn, so all are ready before the recording starts.
      await picture.decode()
      pictures.push(picture)
    }
    const recorder = new MediaRecorder(canvas.captureStream(25), {
      mimeType: 'video/mp4;codecs=avc1.42E01E',
      videoBitsPerSecond: 500_000,
    })
    const parts: Blob[] = []
    // Started without an interval, the recorder hands over its data when it is stopped.
    recorder.ondataavailable = ({ data }) => parts.push(data)
    recorder.start()
    const start = performance.now()
    // The time comes from the clock and not from a count of frames, so a slow machine drops frames
    // but keeps the length.
    for (let now = 0; now < 9; now = (performance.now() - start) / 1000) {
      // The last actor of the frame before may have left the canvas half transparent.
      context.globalAlpha = 1
      context.drawImage(pictures[0], 0, 0)
      for (const [index, { at, x, y }] of moving.entries()) {
        if (now < at[0] || now > at[1]) continue
        // Goes from 0 to 1 within 1.4 seconds, fast at first and then slower. After 0.7 seconds it
        // is 1 - 0.5² = 0.75, so the t-shirt has fallen from -120 to 82.5.
        const done = 1 - (1 - Math.min(1, (now - at[0]) / 1.4)) ** 2
        // Fades in over the first quarter of a second and out over the last: 0.1 seconds after its
        // start an actor is drawn at 0.4.
        context.globalAlpha = Math.min(1, (now - at[0]) * 4, (at[1] - now) * 4)
        context.drawImage(
          pictures[index + 1],
          x[0] + (x[1] - x[0]) * done,
          y[0] + (y[1] - y[0]) * done,
        )
      }
      await new Promise(requestAnimationFrame)
    }
    // The last data arrives before the stop event, so parts is complete after this.
    await new Promise((resolve) => {
      recorder.onstop = resolve
      recorder.stop()
    })
    const bytes = new Uint8Array(await new Blob(parts).arrayBuffer())
    let text = ''
    // The result of evaluate has to be plain data, so the bytes travel as text. btoa takes one
    // character for each byte.
    for (const byte of bytes) text += String.fromCharCode(byte)
    return btoa(text)
  },
  { size: { width, height }, drawing: ground, moving: actors },
)
await browser.close()
writeFileSync(file, film, 'base64')
console.log(`The film is in ${file}.`)
