import { openSandbox } from '../testClient'
import { search } from './search'

const { world } = openSandbox()
const find = (text: string, group?: string) => {
  const { adventures = [], listings, teams } = search(world, { text, group, from: null })
  return { adventures, listings, teams }
}

test.each([
  ['listings', 'pitches, cars, parking, workspaces, venues, Kasarani pitch, Fielder, parking CBD'],
  ['adventures', 'hikes, camping, hike, run club, jogging, trekking, events, classes'],
  ['teams', 'teams'],
] as const)('among %s there is something for %s', (kind, texts) => {
  const inVain = texts.split(', ').filter((text) => !find(text)[kind]?.length)
  expect(inVain).toEqual([])
})

test('helicopters are found among the cars, where Explore shows them', () => {
  const { listings } = find('helicopters', 'car')
  expect(new Set(listings.map(({ category }) => category))).toEqual(
    new Set(['aircraft_helicopter']),
  )
  expect(find('pitches', 'car').listings).toEqual([])
})
