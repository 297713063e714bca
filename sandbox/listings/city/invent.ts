import { groupOf, LISTING_CATEGORIES, offersAllowedFor, type ListingCategory } from '@/rules'

import { RUNNING_GROUPS } from '../../campaigns/campaign'
import { hostsOf } from '../../people/hosts'
import { diceFor, type Dice } from '../dice'
import { PAINT_NAMES } from '../pictures/vehicles'
import type { PlaceSeed } from '../place'
import { KINDS } from './kinds/kinds'
import { NEIGHBOURHOOD_NAMES, NEIGHBOURHOODS, type Neighbourhood } from './neighbourhoods'

/** Swahili words that anybody might name a place after. */
const WORDS = [
  'Amani',
  'Baraka',
  'Chui',
  'Furaha',
  'Kasuku',
  'Kipepeo',
  'Korongo',
  'Machweo',
  'Mawingu',
  'Msonobari',
  'Mtende',
  'Mvule',
  'Nyota',
  'Pundamilia',
  'Sungura',
  'Tumaini',
  'Upepo',
  'Ushindi',
]
const PEOPLE = [
  'Akinyi',
  'Halima',
  'Kibet',
  'Musa',
  'Mutiso',
  'Nduta',
  'Njoroge',
  'Ouma',
  'Shiku',
  'Wanjala',
]
const COLOURS = PAINT_NAMES.map((name) => name.charAt(0).toUpperCase() + name.slice(1))

/** Each area as often as it has places. */
const BY_WEIGHT = NEIGHBOURHOOD_NAMES.flatMap((area) =>
  Array.from({ length: NEIGHBOURHOODS[area].weight }, () => area),
)

function inventOffer(category: ListingCategory, dice: Dice): PlaceSeed['offer'] {
  if (!offersAllowedFor(category) || !dice.chance(0.3)) return undefined
  if (RUNNING_GROUPS.some((group) => group === groupOf(category)) && dice.chance(0.4)) {
    return { kind: 'campaign', percent: dice.pick([10, 20, 30]) }
  }
  const percent = dice.pick([10, 15, 20, 25])
  return { kind: dice.pick(['first_visit', 'launch']), percent, daysLeft: dice.between(3, 13) }
}

function inventPlace(category: ListingCategory, index: number, taken: Set<string>): PlaceSeed {
  const key = `${category}-${index}`
  const kind = KINDS[category]
  const dice = diceFor(key)
  for (;;) {
    const area: Neighbourhood = dice.pick(kind.areas ?? BY_WEIGHT)
    const street = dice.pick(NEIGHBOURHOODS[area].streets)
    const title = (kind.titles[index % kind.titles.length] ?? '{word}')
      .replace('{area}', area)
      .replace('{street}', street)
      .replace('{word}', dice.pick(WORDS))
      .replace('{person}', dice.pick(PEOPLE))
      .replace('{colour}', dice.pick(COLOURS))
    if (taken.has(title)) continue
    taken.add(title)
    const offer = inventOffer(category, dice)
    return { key, category, title, area, street, host: dice.pick(hostsOf(category)), offer }
  }
}

/** The rest of the city: some hundred places of every category, the same at every start. */
export function inventCity(named: readonly PlaceSeed[]): PlaceSeed[] {
  const taken = new Set(named.map(({ title }) => title))
  return LISTING_CATEGORIES.flatMap((category) =>
    Array.from({ length: KINDS[category].count }, (_, index) =>
      inventPlace(category, index, taken),
    ),
  )
}
