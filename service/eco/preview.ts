/*
 * Builds the page that shows a collectible turning in space, from the name and number in the
 * request. Stacked copies of one flat picture give it thickness, and a CSS animation turns the
 * stack.
 */
import { html } from 'hono/html'
import type { Call } from '../core/endpoint'
import { puzzles } from './puzzles'

/**
 * The copies lie 1px apart, from -7px to 6px, so they turn about roughly their middle.
 */
const layers = 14

/** Shows a collectible from all sides, without a script: its picture, many times behind itself, turns. */
export function previewPage({ text, settings }: Call) {
  // An unknown or absent name shows the first puzzle instead of failing.
  const puzzle = puzzles.find(({ prefix }) => prefix === text('nftname')) ?? puzzles[0]
  // This name has to match the "-effect" key among the puzzle drawings.
  const picture = `${settings.pictureBase}/puzzle/${puzzle.itemid}-effect.png`
  const number = text('zsnum')
  // The html template escapes the title and number. Without a number, the last line invites the
  // reader to collect the pieces.
  return html`<h1>${puzzle.title}</h1>
    <style>
      body {
        background: #17132b;
        color: #f6d999;
        text-align: center;
      }
      .stage {
        perspective: 900px;
        height: 60vh;
        display: grid;
        place-content: center;
      }
      .turning {
        position: relative;
        width: 300px;
        height: 200px;
        transform-style: preserve-3d;
        animation: turn 9s linear infinite;
      }
      .turning img {
        position: absolute;
        inset: 0;
        width: 100%;
        border-radius: 14px;
      }
      @keyframes turn {
        from {
          transform: rotateX(-12deg) rotateY(0);
        }
        to {
          transform: rotateX(-12deg) rotateY(360deg);
        }
      }
    </style>
    <div class="stage">
      <div class="turning">
        ${Array.from(
          { length: layers },
          (_, place) =>
            html`<img
              src="${picture}"
              alt=""
              style="transform: translateZ(${place - layers / 2}px)"
            />`,
        )}
      </div>
    </div>
    <p>${number ? `编号 ${number}` : '集齐碎片，合成您的专属编号'}</p>`
}
