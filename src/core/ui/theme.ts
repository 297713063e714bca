import type { TextStyle } from 'react-native'

/** Colours by role. Several share a value today and may part tomorrow: choose by role. */
export const colors = {
  forest: '#0F2419',
  forestMid: '#1B4332',
  forestLight: '#2D6A4F',
  lime: '#C8F135',
  brandGreen: '#3DAA4E',
  ink: '#111814',
  white: '#FFFFFF',
  page: '#F5F5F5',
  border: '#E5E7EB',
  muted: '#6B7280',
  placeholder: '#6B7280',
  disabledBg: '#E5E7EB',
  disabledText: '#6B7280',
  success: '#16A34A',
  warning: '#D97706',
  error: '#DC2626',
  info: '#2563EB',
  infoSoft: '#DBEAFE',
  mpesa: '#00AA4F',
  forestTint: '#F0F5F1',
  successTint: '#F0FDF4',
  errorTint: '#FEF2F2',
  amber: '#B45309',
  amberTint: '#FFFBEB',
  amberSoft: '#FEF3C7',
  amberLine: '#FDE68A',
  amberInk: '#92400E',
  good: '#15803D',
  goodSoft: '#DCFCE7',
  taken: '#9CA3AF',
  neverBooked: '#EEF2F0',
  star: '#F59E0B',
  noStar: '#D1D5DB',
  heart: '#E11D48',
  gold: '#D4A017',
  goldInk: '#B8860B',
  unread: '#FF3040',
  black: '#000000',
  google: '#4285F4',
  ripple: 'rgba(27,67,50,0.12)',
  // On photos and dark ground
  softWhite: 'rgba(255,255,255,0.75)',
  glass: 'rgba(255,255,255,0.2)',
  milk: 'rgba(255,255,255,0.9)',
  shade: 'rgba(0,0,0,0.3)',
  veil: 'rgba(17,24,20,0.6)',
} as const

/** What a state looks like, wherever one is shown: of bookings, tickets, papers, disputes. */
export const tone = {
  amber: { color: '#B45309', tint: '#FFFBEB' },
  red: { color: '#BE123C', tint: '#FFF1F2' },
  blue: { color: '#1D4ED8', tint: '#EFF6FF' },
  green: { color: '#15803D', tint: '#F0FDF4' },
  forest: { color: '#1B4332', tint: '#F0F5F1' },
  grey: { color: '#4B5563', tint: '#F3F4F6' },
  violet: { color: '#6D28D9', tint: '#F5F3FF' },
  teal: { color: '#0F766E', tint: '#F0FDFA' },
} as const

export type Tone = keyof typeof tone

/** The look of a listing group, by the key of its Explore tab. Aircraft live under `car`. */
export const category = {
  sports: { label: 'Sports', color: '#0F2419', tint: '#F0F5F1', icon: '⚽' },
  car: { label: 'Cars', color: '#B45309', tint: '#FEF3C7', icon: '🚗' },
  parking: { label: 'Parking', color: '#1D4ED8', tint: '#EFF6FF', icon: '🅿️' },
  workspace: { label: 'Workspaces', color: '#0D9488', tint: '#F0FDFA', icon: '💼' },
  venue: { label: 'Venues', color: '#7C3AED', tint: '#F5F3FF', icon: '🏛️' },
  stays: { label: 'Stays', color: '#BE185D', tint: '#FDF2F8', icon: '🏡' },
  services: { label: 'Services', color: '#0369A1', tint: '#F0F9FF', icon: '✂️' },
} as const

export type CategoryKey = keyof typeof category
/** In the order of Explore’s tabs. */
export const CATEGORY_KEYS = Object.keys(category) as CategoryKey[]

/** The look of each kind of activity. Orange, purple and teal say which one it is, everywhere. */
export const activity = {
  adventure: { color: '#C2410C', tint: '#FFF7ED' },
  event: { color: '#7C3AED', tint: '#F5F3FF' },
  class: { color: '#0F766E', tint: '#F0FDFA' },
} as const

/** Beside the names of those whom ZUVO knows. */
export const badge = { person: '#1D9BF0', company: '#E2B719', team: '#3DAA4E' } as const

/** Of people without a photo. Their order counts: it gives everybody the same colour everywhere. */
export const personColors = [
  '#1D4ED8',
  '#B45309',
  '#7C3AED',
  '#0F766E',
  '#BE123C',
  '#15803D',
  '#C2410C',
  '#4338CA',
  '#A21CAF',
  '#0369A1',
] as const

const listingIcon = new Map([
  ['sports_pitch', '⚽'],
  ['sports_court', '🏀'],
  ['sports_pool', '🏊'],
  ['sports_gym', '🏋️'],
  ['car', '🚗'],
  ['motorbike', '🏍️'],
  ['van', '🚐'],
  ['truck', '🚚'],
  ['parking_bay', '🅿️'],
  ['parking_compound', '🅿️'],
  ['workspace_hot_desk', '💻'],
  ['workspace_dedicated_desk', '🖥️'],
  ['workspace_office', '🏢'],
  ['workspace_meeting_room', '👥'],
  ['workspace_boardroom', '💼'],
  ['workspace_studio', '🎙️'],
  ['venue_hall', '🏛️'],
  ['venue_garden', '🌳'],
  ['venue_rooftop', '🌇'],
  ['venue_restaurant', '🍽️'],
  ['venue_conference', '🎤'],
  ['venue_hotel_ballroom', '💃'],
  ['venue_church_hall', '⛪'],
  ['venue_marquee', '🎪'],
  ['venue_unique', '✨'],
  ['stays_apartment', '🏙️'],
  ['stays_studio', '🛏️'],
  ['stays_house', '🏡'],
  ['stays_room', '🚪'],
  ['stays_cottage', '🛖'],
  ['services_hair', '💇'],
  ['services_makeup', '💄'],
  ['services_photography', '📷'],
  ['services_chef', '👨‍🍳'],
  ['services_massage', '💆'],
  ['services_training', '🏋️'],
  ['services_spa', '💅'],
  ['aircraft_plane', '✈️'],
  ['aircraft_helicopter', '🚁'],
])

/** The emoji of a listing: its category's own, else its group's. */
export function iconFor(listingCategory: string, group: CategoryKey): string {
  return listingIcon.get(listingCategory) ?? category[group].icon
}

/** One colour per trust band, best first. A band the app doesn't know has none. */
export const bandColor: Readonly<Partial<Record<string, string>>> = {
  elite: '#0F2419',
  trusted: '#15803D',
  reliable: '#166534',
  developing: '#4D7C0F',
  neutral: '#4B5563',
  caution: '#B45309',
  warning: '#B91C1C',
  restricted: '#7F1D1D',
}

export const space = { xs: 4, sm: 8, md: 12, lg: 16, xl: 20, xxl: 24, xxxl: 32 } as const

/** `pill` rounds the ends of any control up to 200 high. */
export const radius = { sm: 8, md: 12, lg: 16, pill: 100 } as const

/** Named as their files, which `app.config.ts` lists. Each is one face: never add `fontWeight`. */
export const font = {
  display: 'Sora_700Bold',
  heading: 'Sora_600SemiBold',
  body: 'PlusJakartaSans_400Regular',
  medium: 'PlusJakartaSans_500Medium',
  semibold: 'PlusJakartaSans_600SemiBold',
  bold: 'PlusJakartaSans_700Bold',
} as const

export const type = {
  displayXL: { fontFamily: font.display, fontSize: 32, lineHeight: 40, color: colors.ink },
  h1: { fontFamily: font.heading, fontSize: 22, lineHeight: 30, color: colors.ink },
  h2: { fontFamily: font.heading, fontSize: 18, lineHeight: 26, color: colors.ink },
  h3: { fontFamily: font.semibold, fontSize: 16, lineHeight: 24, color: colors.ink },
  /** Names a row or a small card. */
  title: { fontFamily: font.semibold, fontSize: 15, lineHeight: 21, color: colors.ink },
  body: { fontFamily: font.body, fontSize: 15, lineHeight: 22, color: colors.ink },
  /** What a page is about, in somebody's own words. */
  lead: { fontFamily: font.body, fontSize: 18, lineHeight: 26, color: colors.ink },
  bodyS: { fontFamily: font.body, fontSize: 14, lineHeight: 20, color: colors.muted },
  label: { fontFamily: font.medium, fontSize: 14, lineHeight: 20, color: colors.ink },
  caption: { fontFamily: font.body, fontSize: 12, lineHeight: 16, color: colors.muted },
  /** A way on, in words. */
  link: { fontFamily: font.semibold, fontSize: 14, lineHeight: 20, color: colors.forest },
  /** A few words in capitals, above what they name. */
  capitals: {
    fontFamily: font.bold,
    fontSize: 12,
    lineHeight: 16,
    letterSpacing: 0.5,
    color: colors.muted,
  },
  note: { fontFamily: font.medium, fontSize: 13, lineHeight: 18, color: colors.muted },
  tag: { fontFamily: font.bold, fontSize: 12, lineHeight: 16, color: colors.ink },
  tiny: { fontFamily: font.medium, fontSize: 11, lineHeight: 15, color: colors.muted },
  micro: { fontFamily: font.bold, fontSize: 10, lineHeight: 14, color: colors.muted },
  figure: { fontFamily: font.display, fontSize: 20, lineHeight: 26, color: colors.ink },
  clock: { fontFamily: font.display, fontSize: 40, lineHeight: 48, color: colors.ink },
  amount: { fontFamily: font.display, fontSize: 28, lineHeight: 34, color: colors.ink },
} as const satisfies Record<string, TextStyle>

/** An emoji as a picture, with room for its whole height. */
export const emoji = (size: number): TextStyle => ({
  fontSize: size,
  lineHeight: Math.ceil(size * 1.35),
})
