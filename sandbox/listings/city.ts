import { LISTING_CATEGORIES, offersAllowedFor, type ListingCategory } from '@/rules'

import { HOSTS, type Host } from '../seeds/hosts'
import { AREA_NAMES, AREAS, type Area } from './areas'
import { diceFor, type Dice } from './dice'
import { KINDS } from './kinds/kinds'
import type { PlaceSeed } from './place'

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
/** Also the colours that vehicles are drawn in. */
const COLOURS = ['Black', 'Blue', 'Green', 'Grey', 'Maroon', 'Red', 'Silver', 'White']

/** Each area as often as it has places. */
const AREAS_BY_WEIGHT = AREA_NAMES.flatMap((area) =>
  Array.from({ length: AREAS[area].weight }, () => area),
)

/** Brian's places are all known by name. */
const OWNERS = (Object.keys(HOSTS) as Host[]).filter((host) => host !== 'brian')

function inventOffer(category: ListingCategory, dice: Dice): PlaceSeed['offer'] {
  if (!offersAllowedFor(category) || !dice.chance(0.2)) return undefined
  const percent = dice.pick([10, 15, 20, 25])
  return { kind: dice.pick(['first_visit', 'launch']), percent, daysLeft: dice.between(3, 13) }
}

function inventPlace(category: ListingCategory, key: string, titles: Set<string>): PlaceSeed {
  const kind = KINDS[category]
  const dice = diceFor(key)
  for (;;) {
    const area: Area = dice.pick(kind.areas ?? AREAS_BY_WEIGHT)
    const street = dice.pick(AREAS[area].streets)
    const words = { area, street, word: dice.pick(WORDS), person: dice.pick(PEOPLE) }
    const title = dice
      .pick(kind.titles)
      .replace('{area}', words.area)
      .replace('{street}', words.street)
      .replace('{word}', words.word)
      .replace('{person}', words.person)
      .replace('{colour}', dice.pick(COLOURS))
    if (titles.has(title)) continue
    titles.add(title)
    return {
      key,
      category,
      title,
      area,
      street,
      host: dice.pick(OWNERS),
      offer: inventOffer(category, dice),
    }
  }
}

/** The rest of the city: some hundred places of every category, the same at every start. */
export function inventCity(): PlaceSeed[] {
  const titles = new Set<string>()
  return LISTING_CATEGORIES.flatMap((category) =>
    Array.from({ length: KINDS[category].count }, (_, index) =>
      inventPlace(category, `${category}-${index}`, titles),
    ),
  )
}
