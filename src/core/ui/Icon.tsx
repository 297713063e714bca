import type { ColorValue } from 'react-native'

import { Path, Svg } from './svg'
import { colors } from './theme'

const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`

/** A rectangle with rounded corners. */
const box = (x: number, y: number, width: number, height: number, r: number) =>
  `M${x + r} ${y}h${width - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${height - 2 * r}` +
  `a${r} ${r} 0 0 1 ${-r} ${r}h${2 * r - width}a${r} ${r} 0 0 1 ${-r} ${-r}` +
  `v${2 * r - height}a${r} ${r} 0 0 1 ${r} ${-r}z`

/** Round line caps turn a stroke of no length into a dot. */
const dot = (x: number, y: number) => `M${x} ${y}h.01`

const RIM = circle(12, 12, 9)
const EYE =
  'M2.5 12C4.4 8 7.9 5.5 12 5.5S19.6 8 21.5 12C19.6 16 16.1 18.5 12 18.5S4.4 16 2.5 12z' +
  circle(12, 12, 3)

/** Each icon as one outline in a box of 24 × 24, so that it costs the phone a single view. */
const OUTLINES = {
  bell:
    'M12 3.5a6 6 0 0 0-6 6c0 3.9-1 5.7-2 6.8a.7.7 0 0 0 .5 1.2h15a.7.7 0 0 0 .5-1.2c-1-1.1-2-2.9-2-6.8a6 6 0 0 0-6-6z' +
    'M9.7 20.5a2.7 2.7 0 0 0 4.6 0',
  user: circle(12, 8, 4) + 'M4.5 20.5a7.5 7.5 0 0 1 15 0',
  shield:
    'M12 3l7.5 2.8v5.4c0 4.7-3 8-7.5 9.8c-4.5-1.8-7.5-5.1-7.5-9.8V5.8z' + 'M8.7 12l2.3 2.3l4.3-4.5',
  mail: box(3, 5, 18, 14, 2.5) + 'M3.7 7.2L12 13.2L20.3 7.2',
  gauge: 'M5.3 18.5a9 9 0 1 1 13.4 0M13.3 11.2L17 7.5' + circle(12, 12.5, 1.8),
  wallet: box(3, 6.5, 18, 13.5, 2.5) + 'M21 11h-4.25a2.25 2.25 0 0 0 0 4.5H21M6 6.5L16 3.5V6.5',
  eye: EYE,
  eyeOff: EYE + 'M4 4L20 20',
  back: 'M20 12H4.5M11.5 5L4.5 12L11.5 19',
  chevronRight: 'M9 5l7 7l-7 7',
  close: 'M6 6L18 18M18 6L6 18',
  phone:
    'M5.2 3.5h3.3l1.9 4.7l-2.2 1.7a12 12 0 0 0 5.9 5.9l1.7-2.2l4.7 1.9v3.3a1.9 1.9 0 0 1-2.1 1.9A16.5 16.5 0 0 1 3.3 5.6a1.9 1.9 0 0 1 1.9-2.1z',
  list: box(3.5, 3.5, 17, 17, 3.5) + 'M8 8.5H16M8 12H16M8 15.5H12.5',
  inbox:
    'M6.5 5h11L20.5 13.2V17a2.5 2.5 0 0 1-2.5 2.5H6A2.5 2.5 0 0 1 3.5 17V13.2z' +
    'M3.5 13.2H8.3L9.7 15.8H14.3L15.7 13.2H20.5',
  scan: 'M4 8V6.5A2.5 2.5 0 0 1 6.5 4H8M16 4h1.5A2.5 2.5 0 0 1 20 6.5V8M20 16v1.5a2.5 2.5 0 0 1-2.5 2.5H16M8 20H6.5A2.5 2.5 0 0 1 4 17.5V16M4 12H20',
  plus: RIM + 'M12 8V16M8 12H16',
  mountain: 'M2.5 19.5L9 5.5L13.2 14.2L15.6 10.5L21.5 19.5z',
  ticket:
    'M5 6h14a2 2 0 0 1 2 2v1.8a2.2 2.2 0 0 0 0 4.4V16a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-1.8a2.2 2.2 0 0 0 0-4.4V8a2 2 0 0 1 2-2z' +
    'M14.5 9v.5M14.5 11.75v.5M14.5 14.5v.5',
  gate: 'M4 20.5V10L12 4L20 10V20.5zM9 20.5V14H15V20.5',
  scale:
    'M12 4V20.5M8 20.5H16M5.2 7H18.8' +
    'M2.3 14L5.2 7L8.1 14a3 3 0 0 1-5.8 0zM15.9 14L18.8 7L21.7 14a3 3 0 0 1-5.8 0z',
  help: RIM + 'M9.4 9.5a2.7 2.7 0 1 1 3.9 2.4c-.9.5-1.3 1-1.3 1.8' + dot(12, 16.7),
  lock: box(5, 10.5, 14, 10, 2.5) + 'M8 10.5V7.5a4 4 0 0 1 8 0V10.5M12 14.5V16.5',
  logout:
    'M10.5 20.5H6.5A2.5 2.5 0 0 1 4 18V6A2.5 2.5 0 0 1 6.5 3.5H10.5M9.5 12H20.5M16.5 8L20.5 12L16.5 16',
  compass: RIM + 'M16 8L13.7 13.7L8 16L10.3 10.3z',
  calendar:
    box(3.5, 5, 17, 15.5, 2.5) +
    'M8 3V7M16 3V7M3.5 10H20.5' +
    dot(8, 13.6) +
    dot(12, 13.6) +
    dot(16, 13.6) +
    dot(8, 17) +
    dot(12, 17),
  users:
    circle(9, 8, 3.8) +
    'M2.5 20a6.5 6.5 0 0 1 13 0M15.5 4.5a3.8 3.8 0 0 1 0 7M18 14.3a6.5 6.5 0 0 1 3.5 5.7',
  megaphone:
    'M4.5 9.5H8.5L16 5V19L8.5 14.5H4.5a1 1 0 0 1-1-1V10.5a1 1 0 0 1 1-1z' +
    'M6.5 14.5V18a1.7 1.7 0 0 0 3.4 0V15.4M19 9a4.5 4.5 0 0 1 0 6',
  chat: 'M12 3.5a8.5 8.5 0 1 1-3.9 16.05L3.5 20.5L4.45 15.9A8.5 8.5 0 0 1 12 3.5z',
  send: 'M12 20V4M5.5 10.5L12 4L18.5 10.5',
  heart:
    'M12 20.3C7 16.8 3 13.2 3 8.9C3 6.2 5.1 4.2 7.7 4.2C9.5 4.2 11.1 5.2 12 6.7C12.9 5.2 14.5 4.2 16.3 4.2C18.9 4.2 21 6.2 21 8.9C21 13.2 17 16.8 12 20.3z',
  repost:
    'M17 2.8L20 5.8L17 8.8M4 11.5V9A3.2 3.2 0 0 1 7.2 5.8H20' +
    'M7 21.2L4 18.2L7 15.2M20 12.5V15A3.2 3.2 0 0 1 16.8 18.2H4',
  reply:
    'M5.5 4.5h13A2.5 2.5 0 0 1 21 7v7.5a2.5 2.5 0 0 1-2.5 2.5H10.5L6 20.5V17h-.5A2.5 2.5 0 0 1 3 14.5V7a2.5 2.5 0 0 1 2.5-2.5z',
  share:
    circle(18, 5.5, 2.7) +
    circle(6, 12, 2.7) +
    circle(18, 18.5, 2.7) +
    'M8.4 10.7L15.6 6.8M8.4 13.3L15.6 17.2',
  building:
    'M4 20.5V5A1.5 1.5 0 0 1 5.5 3.5H12.5A1.5 1.5 0 0 1 14 5V20.5M14 10.5H18.5A1.5 1.5 0 0 1 20 12V20.5M2.5 20.5H21.5' +
    'M7.5 7.5H10.5M7.5 11.5H10.5M7.5 15.5H10.5M17 14V14.5M17 17V17.5',
  trophy:
    'M7 3.5H17V9.5a5 5 0 0 1-10 0zM7 5.5H3.8V7a3.5 3.5 0 0 0 3.5 3.5M17 5.5H20.2V7a3.5 3.5 0 0 1-3.5 3.5' +
    'M12 14.5V17.5M8.5 20.5a3 3 0 0 1 3-3h1a3 3 0 0 1 3 3z',
  ball:
    RIM +
    'M12 8.3L15.5 10.85L14.2 15H9.8L8.5 10.85z' +
    'M12 8.3V3M15.5 10.85L20.56 9.2M14.2 15L17.3 19.3M9.8 15L6.7 19.3M8.5 10.85L3.44 9.2',
  flag: 'M5 21V4.5C7.3 3.2 9.7 3.2 12 4.5S16.7 5.8 19 4.5V13.5C16.7 14.8 14.3 14.8 12 13.5S7.3 12.2 5 13.5',
  globe:
    RIM +
    'M3 12H21M12 3C14.6 5.4 15.9 8.4 15.9 12S14.6 18.6 12 21C9.4 18.6 8.1 15.6 8.1 12S9.4 5.4 12 3z',
  map: 'M9 4.5L3.5 6.8V19.5L9 17.2L15 19.5L20.5 17.2V4.5L15 6.8zM9 4.5V17.2M15 6.8V19.5',
  sliders:
    circle(15.5, 6, 2.2) +
    circle(8, 12, 2.2) +
    circle(13.5, 18, 2.2) +
    'M3.5 6H13.3M17.7 6H20.5M3.5 12H5.8M10.2 12H20.5M3.5 18H11.3M15.7 18H20.5',
  search: circle(10.8, 10.8, 7) + 'M15.8 15.8L20.5 20.5',
  tool: 'M20.3 7.3L17.2 10.4L13.9 10.1L13.6 6.8L16.7 3.7a5.3 5.3 0 0 0-6.9 6.7L3.9 16.3a2.7 2.7 0 0 0 3.8 3.8L13.6 14.2a5.3 5.3 0 0 0 6.7-6.9z',
} as const

export type IconName = keyof typeof OUTLINES

export const ICON_NAMES = Object.keys(OUTLINES) as IconName[]

type IconProps = {
  name: IconName
  size?: number
  color?: ColorValue
  /** In units of the 24 × 24 box: the line grows with `size`. */
  strokeWidth?: number
  /** Fills the shapes too: the solid heart of a liked post. */
  filled?: boolean
}

/** A line icon. It says nothing to a screen reader: the control around it has the label. */
export function Icon({
  name,
  size = 20,
  color = colors.ink,
  strokeWidth = 1.75,
  filled = false,
}: IconProps) {
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path
        d={OUTLINES[name]}
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill={filled ? color : 'none'}
      />
    </Svg>
  )
}
