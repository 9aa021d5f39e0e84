import { iconBody } from './icons'
import { people, type PersonName } from './people'

/** The sample people, in their order, have one each; everybody else shares those that follow. */
const animals = `
  cat-face owl rabbit-face tiger-face parrot bear otter frog koala penguin fox panda dog-face
  duck hamster lion polar-bear hatching-chick monkey-face pig-face mouse-face horse-face
  cow-face wolf raccoon hedgehog sloth flamingo turtle dolphin seal chipmunk beaver deer goose
  whale octopus peacock llama giraffe badger snail kangaroo goat bird
`
  .trim()
  .split(/\s+/)
const grounds = 24

/** Everybody has a face of their own: an animal on a ground of some colour. The operator names its `own`. */
export function drawAvatar(username: string, own?: string): string {
  const number = [...username].reduce(
    (sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 1_000_003,
    7,
  )
  const place = people.indexOf(username as PersonName)
  const others = animals.length - people.length
  const animal = own ?? animals[place < 0 ? people.length + (number % others) : place]
  const hue = (Math.floor(number / others) % grounds) * (360 / grounds)
  return `<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200" viewBox="-8 -8 48 48">
<path fill="hsl(${hue} 75% 90%)" d="M-8-8h48v48H-8z"/>${iconBody(animal)}</svg>`
}
