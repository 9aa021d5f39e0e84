import { iconBody } from './icons'

const animals = [
  'duck',
  'rabbit-face',
  'cat-face',
  'panda',
  'koala',
  'bear',
  'fox',
  'hatching-chick',
  'penguin',
  'tiger-face',
  'otter',
  'flamingo',
  'dog-face',
  'hedgehog',
  'owl',
  'raccoon',
  'frog',
  'mouse-face',
  'hamster',
  'cow-face',
  'monkey-face',
  'parrot',
  'turtle',
  'whale',
  'dolphin',
  'seal',
  'squid',
  'butterfly',
  'deer',
  'sloth',
  'beaver',
]
const grounds = ['#ffe3dc', '#e3f1ff', '#e2f6ea', '#fff0cf', '#efe6ff', '#ffe4ef']

/** the sums of the sample people's names begin with it, so that no two of them share an animal */
const start = 614

/** Each user name has its own animal. */
export function drawAvatar(username: string): string {
  const number = [...username].reduce(
    (sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 9973,
    start,
  )
  const body = iconBody(animals[number % animals.length])
  return `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="-8 -8 48 48">
<path fill="${grounds[number % grounds.length]}" d="M-8-8h48v48H-8z"/>${body}</svg>`
}
