import { diceFor } from '../listings/dice'
import { shade } from '../listings/pictures/colour'

/** Where the photo of somebody who looks like this is, below the API's base. */
export const facePath = (looks: string, handle: string) => `media/faces/${looks}/${handle}.svg`

type Colours = { hair: string; cloth: string }

const OVER_THE_BROW = 'M72 108C66 34 174 34 168 108C158 78 82 78 72 108Z'
const dome = (colour: string) => `<path d="${OVER_THE_BROW}" fill="${colour}"/>`
const falling = (colour: string, length: number) =>
  `<rect x="62" y="46" width="116" height="${length}" rx="52" fill="${colour}"/>`

/** What is behind a face, and what lies over it. */
const LOOKS: Record<string, (colours: Colours) => [behind: string, over: string]> = {
  short: ({ hair }) => ['', dome(hair)],
  bald: ({ hair }) => [
    '',
    `<path d="M78 134C84 186 156 186 162 134C150 158 90 158 78 134Z" fill="${hair}"/>`,
  ],
  grey: () => [
    '',
    dome('#c9cbcc') +
      '<path d="M100 146Q120 134 140 146L136 152Q120 146 104 152Z" fill="#c9cbcc"/>',
  ],
  afro: ({ hair }) => [`<circle cx="120" cy="92" r="74" fill="${hair}"/>`, dome(hair)],
  bun: ({ hair }) => [`<circle cx="120" cy="40" r="26" fill="${hair}"/>`, dome(hair)],
  braids: ({ hair }) => [falling(hair, 160), dome(hair)],
  long: ({ hair }) => [falling(hair, 146), dome(hair)],
  fair: () => [falling('#c99a55', 130), dome('#d6aa66')],
  scarf: ({ cloth }) => [
    `<path d="M56 110C56 20 184 20 184 110C184 170 200 200 176 216H64C40 200 56 170 56 110Z" fill="${cloth}"/>`,
    `<path d="${OVER_THE_BROW}" fill="${shade(cloth, 0.88)}"/>`,
  ],
  cap: ({ cloth }) => [
    '',
    `<path d="M70 96C66 34 174 34 170 96Z" fill="${cloth}"/><path d="M66 92H196Q190 106 160 104H70Z" fill="${shade(cloth, 0.8)}"/>`,
  ],
  kofia: () => ['', '<path d="M76 88L82 48Q120 36 158 48L164 88Q120 76 76 88Z" fill="#f4efe2"/>'],
}

/** Somebody’s photo as SVG, always the same. Null for looks that nobody has. */
export function drawFace(looks: string, handle: string): string | null {
  const look = LOOKS[looks]
  if (!look) return null
  const dice = diceFor(handle)
  const wall = dice.pick(['#f2d9a6', '#bfe0d2', '#c9d8ef', '#f0c9b8', '#dcd3ee', '#d9e3b4'])
  const shirt = dice.pick(['#1f6f54', '#c4462f', '#2f5fa8', '#e0a52e', '#6a3d8f', '#f4f1ea'])
  const skin =
    looks === 'fair'
      ? '#efc6a4'
      : looks === 'long'
        ? '#b07a50'
        : dice.pick(['#5b3a26', '#6f4a30', '#8a5a3a'])
  const cloth = dice.pick(['#c4462f', '#2f5fa8', '#e0a52e', '#1f6f54', '#a23b72'])
  const [behind, over] = look({ hair: '#1d1714', cloth })
  const glasses = dice.chance(0.25) || looks === 'grey'
  const eye = (x: number) =>
    `<circle cx="${x}" cy="116" r="5" fill="#15100d"/>` +
    (glasses
      ? `<circle cx="${x}" cy="116" r="15" fill="none" stroke="#2b2b2b" stroke-width="4"/>`
      : '')
  return (
    '<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 240 240">' +
    `<rect width="240" height="240" fill="${wall}"/>${behind}` +
    `<path d="M20 240Q28 188 96 184H144Q212 188 220 240Z" fill="${shirt}"/>` +
    `<rect x="100" y="150" width="40" height="48" rx="18" fill="${shade(skin, 0.85)}"/>` +
    `<ellipse cx="120" cy="114" rx="47" ry="56" fill="${skin}"/>${over}${eye(102)}${eye(138)}` +
    '<path d="M100 140Q120 160 140 140Q120 148 100 140Z" fill="#fff"/></svg>'
  )
}
