/**
 * What people say they like, and the places and activities that "For you" then looks for.
 */
import type { ActivityType, AdventureType, ClassType, EventCategory } from './activityTypes'
import type { ListingCategory } from './categories'

interface InterestShape {
  key: string
  label: string
  icon: string
  listings?: readonly ListingCategory[]
  adventures?: readonly AdventureType[]
  classes?: readonly ClassType[]
  events?: readonly EventCategory[]
}

const CATALOGUE = [
  {
    key: 'football',
    label: 'Football',
    icon: '⚽',
    listings: ['sports_pitch'],
    events: ['sports_event'],
  },
  {
    key: 'courts',
    label: 'Tennis, padel & basketball',
    icon: '🎾',
    listings: ['sports_court'],
  },
  {
    key: 'gym',
    label: 'Gym & fitness',
    icon: '🏋\uFE0F',
    listings: ['sports_gym', 'services_training'],
    classes: ['fitness', 'boxing', 'spin'],
  },
  {
    key: 'swimming',
    label: 'Swimming',
    icon: '🏊',
    listings: ['sports_pool'],
    adventures: ['water'],
    classes: ['swimming'],
  },
  { key: 'yoga', label: 'Yoga & pilates', icon: '🧘', classes: ['yoga', 'pilates'] },
  { key: 'dance', label: 'Dance', icon: '💃', classes: ['dance'] },
  {
    key: 'martial_arts',
    label: 'Martial arts & boxing',
    icon: '🥋',
    classes: ['martial_arts', 'boxing'],
  },
  { key: 'running', label: 'Running', icon: '🏃', adventures: ['run'] },
  {
    key: 'hiking',
    label: 'Hiking & camping',
    icon: '🥾',
    adventures: ['hike', 'camping', 'climbing'],
  },
  { key: 'cycling', label: 'Cycling', icon: '🚴', adventures: ['cycling'], classes: ['spin'] },
  {
    key: 'road_trips',
    label: 'Road trips & cars',
    icon: '🚗',
    listings: ['car', 'motorbike', 'van'],
    adventures: ['road_trip'],
  },
  {
    key: 'getaways',
    label: 'Getaways & stays',
    icon: '🏡',
    listings: ['stays_apartment', 'stays_studio', 'stays_house', 'stays_room', 'stays_cottage'],
  },
  {
    key: 'massage_spa',
    label: 'Massage & spa',
    icon: '💆',
    listings: ['services_massage', 'services_spa'],
  },
  {
    key: 'beauty',
    label: 'Hair & beauty',
    icon: '💇',
    listings: ['services_hair', 'services_makeup'],
  },
  {
    key: 'music',
    label: 'Music & concerts',
    icon: '🎶',
    classes: ['music'],
    events: ['concert', 'festival'],
  },
  { key: 'nightlife', label: 'Parties & comedy', icon: '🎉', events: ['party', 'comedy'] },
  {
    key: 'learning',
    label: 'Workshops & learning',
    icon: '🎨',
    classes: ['art', 'cooking'],
    events: ['workshop', 'conference', 'exhibition'],
  },
  {
    key: 'coworking',
    label: 'Coworking & meetings',
    icon: '💻',
    listings: [
      'workspace_hot_desk',
      'workspace_dedicated_desk',
      'workspace_office',
      'workspace_meeting_room',
      'workspace_boardroom',
    ],
  },
  {
    key: 'hosting',
    label: 'Hosting events',
    icon: '🥂',
    listings: [
      'venue_hall',
      'venue_garden',
      'venue_rooftop',
      'venue_restaurant',
      'venue_unique',
      'services_photography',
      'services_chef',
    ],
  },
  // Man, woman and girl, joined into one picture by U+200D.
  { key: 'family', label: 'Kids & family', icon: '👨\u200D👩\u200D👧', classes: ['kids'] },
  { key: 'community', label: 'Faith & causes', icon: '🤝', events: ['church', 'fundraiser'] },
] as const satisfies readonly InterestShape[]

export type InterestKey = (typeof CATALOGUE)[number]['key']
export type Interest = InterestShape & { key: InterestKey }

/** In the order in which people choose from them. */
export const INTERESTS: readonly Interest[] = CATALOGUE
export const INTEREST_KEYS: readonly InterestKey[] = CATALOGUE.map(({ key }) => key)

/** The most one person may pick. */
export const MAX_INTERESTS = 12

const activityTypesOf = ({ adventures = [], classes = [], events = [] }: Interest) => [
  ...adventures,
  ...classes,
  ...events,
]

const picked = (keys: readonly string[]) => INTERESTS.filter(({ key }) => keys.includes(key))

/** The picks that are kept: known ones, in the catalogue's order, 12 at most. */
export const cleanInterests = (keys: readonly string[]): InterestKey[] =>
  picked(keys)
    .map(({ key }) => key)
    .slice(0, MAX_INTERESTS)

/** Everything that the picked interests stand for, each thing once. */
export function interestTargets(keys: readonly string[]): {
  listings: ListingCategory[]
  activityTypes: ActivityType[]
} {
  const interests = picked(keys)
  return {
    listings: [...new Set(interests.flatMap(({ listings = [] }) => listings))],
    activityTypes: [...new Set(interests.flatMap(activityTypesOf))],
  }
}

/** The picked interest that explains why something is shown. */
export const interestFor = (
  keys: readonly string[],
  { category, activityType }: { category?: ListingCategory; activityType?: ActivityType },
): Interest | null =>
  picked(keys).find(
    (interest) =>
      (category && interest.listings?.includes(category)) ||
      (activityType && activityTypesOf(interest).includes(activityType)),
  ) ?? null
