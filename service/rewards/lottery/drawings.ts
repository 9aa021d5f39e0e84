/*
 * Draws the lottery prizes as SVG text, keyed by picture path. Each picture is built once, when
 * the module loads, by passing the shapes of a prize to scene, which puts them over a coloured
 * ground, a pale disc, a floor and a shadow. Prizes are drawn in a group moved down by 80, so
 * their y runs from -80 to 520: the floor, from 350 to 520, ends at 600, the bottom edge. A prize
 * should stand near y 366, where the shadow lies, as the thermos does with its top at 120 and a
 * height of 246.
 */
import type { Drawings } from '../../core/drawing'
import { place, svg, write } from '../../core/svg'

/** A prize on its table, in a room of one colour; a wide place shows the middle. */
const scene = (ground: string, content: string) =>
  svg(
    600,
    600,
    `<path fill="${ground}" d="M0 0h600v600H0z"/><g transform="translate(0 80)"><circle cx="300" cy="200" r="190" fill="#fff" opacity=".45"/>
    <path fill="#fff" opacity=".55" d="M0 350h600v170H0z"/><ellipse cx="300" cy="366" rx="170" ry="16" fill="#2b1d14" opacity=".14"/>${content}</g>`,
  )

/**
 * A pale upright streak that makes a surface look glossy. The corner radius of 7 is half the width
 * of 14, which rounds both ends fully. SVG paints in document order, so it must follow the shape
 * it lies on, and x and y count inside the moved group of scene. For the thermos, shine(258, 146,
 * 130) covers x 258 to 272 and y 146 to 276, well inside a body that spans 238 to 362 and 120 to
 * 366.
 */
const shine = (x: number, y: number, height: number) =>
  `<rect x="${x}" y="${y}" width="14" height="${height}" rx="7" fill="#fff" opacity=".45"/>`

/** What can be won in the lottery. */
export const lotteryDrawings: Drawings = {
  'lottery/thermos.png': scene(
    '#ffe6d6',
    `<rect x="238" y="120" width="124" height="246" rx="26" fill="#e8604c"/><path fill="#c94b39" d="M238 300h124v40a26 26 0 0 1-26 26h-72a26 26 0 0 1-26-26z"/>
    <rect x="246" y="66" width="108" height="62" rx="16" fill="#4a4140"/><rect x="238" y="112" width="124" height="16" fill="#cfc8c4"/>${shine(258, 146, 130)}
    <path d="M300 190q-30 26 0 62 30-36 0-62" fill="#fff" opacity=".85"/>`,
  ),
  'lottery/robot.png': scene(
    '#dfeaf7',
    `<ellipse cx="300" cy="310" rx="180" ry="62" fill="#3e444d"/><path fill="#565d68" d="M120 282h360v28H120z"/><ellipse cx="300" cy="282" rx="180" ry="62" fill="#f4f6f8"/>
    <ellipse cx="300" cy="276" rx="64" ry="22" fill="#dfe4ea"/><ellipse cx="300" cy="262" rx="52" ry="18" fill="#3e444d"/><ellipse cx="300" cy="258" rx="52" ry="18" fill="#6b7480"/>
    <circle cx="300" cy="322" r="8" fill="#4bd18a"/>${place('sparkles', 430, 150, 90)}`,
  ),
  'lottery/headphone.png': scene(
    '#e6e2f6',
    `<path d="M170 270C170 60 430 60 430 270" fill="none" stroke="#3c3a4a" stroke-width="30" stroke-linecap="round"/><path d="M182 230C190 90 410 90 418 230" fill="none" stroke="#8b86a8" stroke-width="8"/>
    <rect x="134" y="222" width="82" height="140" rx="38" fill="#57526e"/><rect x="384" y="222" width="82" height="140" rx="38" fill="#57526e"/>
    <rect x="196" y="238" width="30" height="108" rx="15" fill="#2b2935"/><rect x="374" y="238" width="30" height="108" rx="15" fill="#2b2935"/>${shine(152, 250, 60)}`,
  ),
  'lottery/blanket.png': scene(
    '#e2f1e4',
    `<rect x="150" y="290" width="300" height="74" rx="22" fill="#7fb58c"/><rect x="156" y="226" width="288" height="70" rx="22" fill="#a9d2b0"/><rect x="162" y="166" width="276" height="66" rx="22" fill="#f6f1e6"/>
    <path d="M180 328h240M186 262h228M192 200h216" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".7"/>
    <rect x="186" y="108" width="228" height="68" rx="32" fill="#fff"/><path fill="#e8604c" d="M286 108h28v256h-28z" opacity=".85"/><path d="M300 132c-40-50-76 0 0 6 76-6 40-56 0-6z" fill="#e8604c"/>`,
  ),
  'lottery/lamp.png': scene(
    '#fff0cf',
    `<path fill="#ffe28a" opacity=".6" d="m330 170 150 196H200z"/><path d="M230 356V210l110-90" fill="none" stroke="#4a4140" stroke-width="16" stroke-linecap="round" stroke-linejoin="round"/>
    <rect x="170" y="346" width="120" height="20" rx="10" fill="#4a4140"/><circle cx="230" cy="210" r="14" fill="#e8604c"/><path fill="#e8604c" d="m300 92 76 62-84 42c-24-34-20-78 8-104z"/>`,
  ),
  'lottery/packet.png': scene(
    '#ffe0d9',
    `<rect x="200" y="70" width="200" height="296" rx="22" fill="#e2432f"/><path fill="#f0604a" d="M200 92a22 22 0 0 1 22-22h156a22 22 0 0 1 22 22v60q-100 90-200 0z"/>
    <circle cx="300" cy="200" r="42" fill="#ffd873"/>${write('奖', 300, 216, 44, 'text-anchor="middle" font-weight="700"', '#b8371f')}
    ${place('coin', 400, 290, 80)}${place('coin', 130, 300, 64)}`,
  ),
}
