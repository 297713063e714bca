import {
  ADVENTURE_TYPES,
  CLASS_LEVELS,
  CLASS_TYPES,
  DIFFICULTIES,
  type ActivityType,
  type Difficulty,
} from '@/rules'

import type { Kind } from './adventureDraft'

/** What the form asks of each kind, and how it says it. */
type FormWords = {
  screen: string
  publish: string
  typeTitle: string
  types: readonly ActivityType[]
  titleExample: string
  descriptionExample: string
  levelTitle: string
  levels: readonly Difficulty[]
  times: readonly string[]
  mapTitle: string
  placeLabel: string
  placeExample: string
  bringExample: string
  includesExample: string
  afterwards: string
}

export const FORM: Record<Kind, FormWords> = {
  adventure: {
    screen: 'Host an adventure',
    publish: 'Publish adventure',
    typeTitle: 'What kind?',
    types: ADVENTURE_TYPES,
    titleExample: 'e.g. Ngong Hills sunrise hike',
    descriptionExample: 'Route, pace, what to expect, transport…',
    levelTitle: 'Difficulty',
    levels: DIFFICULTIES,
    times: [
      ...['05:30', '06:00', '06:30', '07:00', '08:00', '09:00'],
      ...['10:00', '14:00', '16:00', '17:30', '18:00', '19:00'],
    ],
    mapTitle: 'Meeting point — tap the map to drop the pin',
    placeLabel: 'Meeting point name',
    placeExample: 'e.g. Ngong Hills main gate car park',
    bringExample: 'Water, snacks, rain jacket, headlamp…',
    includesExample: 'Guide, park fees, transport, lunch…',
    afterwards:
      'Attendees accept the risks and give you an emergency contact. You scan their tickets at the meeting point.',
  },
  class: {
    screen: 'Host a class',
    publish: 'Publish class',
    typeTitle: 'What class?',
    types: CLASS_TYPES,
    titleExample: 'e.g. Saturday morning bootcamp',
    descriptionExample: 'What you’ll do, who it’s for, who teaches it…',
    levelTitle: 'Level',
    levels: CLASS_LEVELS,
    times: [
      ...['05:30', '06:00', '06:30', '07:00', '08:00', '09:00', '10:00', '12:00'],
      ...['13:00', '16:00', '17:00', '17:30', '18:00', '18:30', '19:00', '20:00'],
    ],
    mapTitle: 'Where it’s held — tap the map to drop the pin',
    placeLabel: 'Place name',
    placeExample: 'e.g. Twiga Fit, Kilimani, studio 2',
    bringExample: 'Mat, towel, water, trainers…',
    includesExample: 'Equipment, mats, coaching, showers…',
    afterwards:
      'People accept the risks and give you an emergency contact. You scan their tickets at the door.',
  },
}
