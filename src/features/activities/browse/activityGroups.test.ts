/*
 * Checks how found activities are grouped by type and gathered into map places, with small items
 * that differ only in the fields a test names.
 */
import { activityGroups, activityPlaces, type ActivityItem } from './activityGroups'

const item = (id: string, more: Partial<ActivityItem> = {}) =>
  ({
    id,
    type: 'hike',
    typeLabel: 'Hike',
    latitude: -1.26591,
    longitude: 36.8,
    ...more,
  }) as ActivityItem
const run = { type: 'run', typeLabel: 'Run club' }

test('types stand in the order of their first one, after what is paid for', () => {
  const found = [item('1', run), item('2'), item('3', run)]
  const groups = activityGroups(found, [item('2', { sponsored: true })])
  expect(groups.map(({ label, items }) => [label, items.map(({ id }) => id).join()])).toEqual([
    ['Featured', '2'],
    ['Run club', '1,3'],
    ['Hike', '2'],
  ])
})

test('what meets at one spot shares a pin, and what is only online has none', () => {
  // At four decimals -1.26591 and -1.26592 both read -1.2659, so 1 and 2 share a key, while
  // -1.2661 opens a second place.
  const places = activityPlaces([
    item('1'),
    item('2', { latitude: -1.26592 }),
    item('3', { latitude: -1.2661 }),
    item('4', { attendance: 'online' }),
    item('5', { latitude: null }),
  ])
  expect(places.map(({ items }) => items.map(({ id }) => id).join())).toEqual(['1,2', '3'])
})
