/** The kinds of activities with their types and levels, in words, pictures and search words. */

export const ADVENTURE_KINDS = ['adventure', 'event', 'class'] as const
export type AdventureKind = (typeof ADVENTURE_KINDS)[number]

// Adventures

export const ADVENTURE_TYPES = [
  'hike',
  'run',
  'camping',
  'cycling',
  'road_trip',
  'climbing',
  'water',
  'other',
] as const
export type AdventureType = (typeof ADVENTURE_TYPES)[number]

export const ADVENTURE_TYPE_LABEL: Record<AdventureType, string> = {
  hike: 'Hike',
  run: 'Run club',
  camping: 'Camping',
  cycling: 'Cycling',
  road_trip: 'Road trip',
  climbing: 'Climbing',
  water: 'Water',
  other: 'Other',
}

export const ADVENTURE_TYPE_ICON: Record<AdventureType, string> = {
  hike: '🥾',
  run: '🏃',
  camping: '⛺',
  cycling: '🚴',
  road_trip: '🚙',
  climbing: '🧗',
  water: '🛶',
  other: '🧭',
}

/** What people type when they look for one. */
export const ADVENTURE_KEYWORDS: Record<AdventureType, string> = {
  hike: 'hike hiking hikes trek trekking trail walk walking mountain hills nature',
  run: 'run running runs jog jogging run club 5k 10k marathon fitness',
  camping: 'camp camping campsite tent overnight bonfire glamping',
  cycling: 'cycle cycling bike biking ride riding mtb',
  road_trip: 'road trip roadtrip drive getaway tour excursion',
  climbing: 'climb climbing bouldering rock wall abseiling',
  water: 'water kayak kayaking canoe paddle swim swimming boat rafting',
  other: 'outdoor adventure activity',
}

export const DIFFICULTIES = ['easy', 'moderate', 'hard', 'extreme'] as const
export type Difficulty = (typeof DIFFICULTIES)[number]

export const DIFFICULTY_LABEL: Record<Difficulty, string> = {
  easy: 'Easy',
  moderate: 'Moderate',
  hard: 'Hard',
  extreme: 'Extreme',
}

// Events

export const EVENT_CATEGORIES = [
  'concert',
  'party',
  'festival',
  'comedy',
  'conference',
  'workshop',
  'fundraiser',
  'church',
  'sports_event',
  'exhibition',
  'other_event',
] as const
export type EventCategory = (typeof EVENT_CATEGORIES)[number]

export const EVENT_CATEGORY_LABEL: Record<EventCategory, string> = {
  concert: 'Concert',
  party: 'Party',
  festival: 'Festival',
  comedy: 'Comedy',
  conference: 'Conference',
  workshop: 'Workshop',
  fundraiser: 'Fundraiser',
  church: 'Church & faith',
  sports_event: 'Sports event',
  exhibition: 'Exhibition',
  other_event: 'Other',
}

/** Four of them end in U+FE0F, without which phones draw the plain text symbol. */
export const EVENT_CATEGORY_ICON: Record<EventCategory, string> = {
  concert: '🎤',
  party: '🎉',
  festival: '🎪',
  comedy: '😂',
  conference: '🎙\uFE0F',
  workshop: '🛠\uFE0F',
  fundraiser: '🤝',
  church: '⛪',
  sports_event: '🏟\uFE0F',
  exhibition: '🖼\uFE0F',
  other_event: '✨',
}

// Classes

export const CLASS_TYPES = [
  'fitness',
  'yoga',
  'pilates',
  'dance',
  'swimming',
  'martial_arts',
  'boxing',
  'spin',
  'kids',
  'art',
  'cooking',
  'music',
  'other_class',
] as const
export type ClassType = (typeof CLASS_TYPES)[number]

export const CLASS_TYPE_LABEL: Record<ClassType, string> = {
  fitness: 'Fitness & bootcamp',
  yoga: 'Yoga',
  pilates: 'Pilates',
  dance: 'Dance',
  swimming: 'Swimming',
  martial_arts: 'Martial arts',
  boxing: 'Boxing',
  spin: 'Spin',
  kids: 'Kids',
  art: 'Art',
  cooking: 'Cooking',
  music: 'Music',
  other_class: 'Other',
}

export const CLASS_TYPE_ICON: Record<ClassType, string> = {
  fitness: '💪',
  yoga: '🧘',
  pilates: '🤸',
  dance: '💃',
  swimming: '🏊',
  martial_arts: '🥋',
  boxing: '🥊',
  spin: '🚲',
  kids: '🧒',
  art: '🎨',
  cooking: '🍳',
  music: '🎸',
  other_class: '✨',
}

export const CLASS_KEYWORDS: Record<ClassType, string> = {
  fitness: 'class fitness bootcamp hiit workout gym training circuit crossfit aerobics zumba',
  yoga: 'class yoga stretch meditation mindfulness',
  pilates: 'class pilates core reformer',
  dance: 'class dance dancing salsa zumba afro choreography',
  swimming: 'class swim swimming lessons pool',
  martial_arts: 'class martial arts karate taekwondo judo jiu jitsu self defence',
  boxing: 'class boxing kickboxing',
  spin: 'class spin spinning indoor cycling',
  kids: 'class kids children holiday camp',
  art: 'class art painting drawing pottery craft',
  cooking: 'class cooking baking chef',
  music: 'class music guitar piano singing',
  other_class: 'class lesson session',
}

/** A class stores its level as a difficulty, and offers "All levels" first. */
export const CLASS_LEVELS = [
  'moderate',
  'easy',
  'hard',
  'extreme',
] as const satisfies readonly Difficulty[]

export const CLASS_LEVEL_LABEL: Record<Difficulty, string> = {
  moderate: 'All levels',
  easy: 'Beginner',
  hard: 'Intermediate',
  extreme: 'Advanced',
}

// Labels for any activity. The server may know kinds and types that this build doesn't.

export type ActivityType = AdventureType | ClassType | EventCategory

type Texts = Readonly<Record<string, string>>
type Looks = { labels: Texts; icons: Texts; otherIcon: string }

const ADVENTURE_LOOKS: Looks = {
  labels: ADVENTURE_TYPE_LABEL,
  icons: ADVENTURE_TYPE_ICON,
  otherIcon: ADVENTURE_TYPE_ICON.other,
}
const LOOKS: Readonly<Record<string, Looks>> = {
  event: {
    labels: EVENT_CATEGORY_LABEL,
    icons: EVENT_CATEGORY_ICON,
    otherIcon: EVENT_CATEGORY_ICON.other_event,
  },
  class: {
    labels: CLASS_TYPE_LABEL,
    icons: CLASS_TYPE_ICON,
    otherIcon: CLASS_TYPE_ICON.other_class,
  },
}
const looksOf = (kind: AdventureKind): Looks => LOOKS[kind] ?? ADVENTURE_LOOKS

export const activityTypeLabel = (kind: AdventureKind, type: string): string =>
  looksOf(kind).labels[type] ?? type

export function activityTypeIcon(kind: AdventureKind, type: string): string {
  const { icons, otherIcon } = looksOf(kind)
  return icons[type] ?? otherIcon
}

export function levelLabel(kind: AdventureKind, level: string): string {
  const labels: Texts = kind === 'class' ? CLASS_LEVEL_LABEL : DIFFICULTY_LABEL
  return labels[level] ?? level
}
