import { DOW_LABEL, kes, type PriceRule } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import type { StoredListing } from '@sandbox/listings/records'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { press, see } from '@test/person'

import { Insights } from './Insights'

const PITCH = listingId('mpaka-five')
const routes = { 'owner/insights/[id]': Insights }

async function openInsights(differences: Partial<StoredListing> = {}) {
  const sandbox = createSandbox()
  const pitch = Object.assign(sandbox.world.listings.get(PITCH)!, differences)
  await openApp(`/owner/insights/${PITCH}`, { routes, sandbox, as: 'owner' })
  await see('HOW FULL · LAST 4 WEEKS')
  const chips = () => screen.queryAllByRole('button', { name: 'Make −20%' }).length
  const pressFirst = async () => {
    const [first] = await screen.findAllByRole('button', { name: 'Make −20%', disabled: false })
    await act(async () => fireEvent.press(first!))
  }
  return { sandbox, pitch, chips, pressFirst }
}

test('quiet hours are made cheaper, whatever somebody else has changed in the meantime', async () => {
  const { sandbox, pitch, chips, pressFirst } = await openInsights()
  const evening: PriceRule = { kind: 'weekly', days: [0], from: 1320, to: 1380, adjustBps: 2500 }
  pitch.priceRules = [evening]
  const before = chips()
  await pressFirst()
  await see('✓ Off-peak −20% added')
  expect(pitch.priceRules).toEqual([
    evening,
    expect.objectContaining({ kind: 'weekly', adjustBps: -2000, label: 'Off-peak' }),
  ])
  expect(chips()).toBe(before - 1)

  loseAnswers(/\/hours$/)
  await pressFirst()
  await see(/No connection/)
  expect(pitch.priceRules).toHaveLength(3)
  useSandbox(sandbox)
  await pressFirst()
  await waitFor(() => expect(screen.getAllByText('✓ Off-peak −20% added').length).toBe(2))
  expect(pitch.priceRules).toHaveLength(3)
})

test('a price that is there already stays, and one that didn’t get through can be tried again', async () => {
  const { sandbox, pitch, chips, pressFirst } = await openInsights()
  const all: PriceRule = {
    kind: 'weekly',
    days: [0, 1, 2, 3, 4, 5, 6],
    from: 0,
    to: 1440,
    adjustBps: 500,
  }
  const before = chips()
  loseConnection()
  await pressFirst()
  await see(/No connection/)
  expect(chips()).toBe(before)

  useSandbox(sandbox)
  pitch.priceRules = [all]
  await pressFirst()
  await see('Overlaps a price you already set — edit it in Hours & prices.')
  expect(pitch.priceRules).toEqual([all])
})

test('another window is loaded by itself, and one that can’t be says so', async () => {
  await openInsights()
  loseConnection()
  await press('8 weeks')
  await see(/No connection/)
  expect(screen.queryByText('EARNINGS')).toBeNull()
  await press('4 weeks')
  await see('EARNINGS')
})

test('where people sleep, a quiet night is made cheaper as a whole', async () => {
  const home = { category: 'stays_house', pricePerHour: null, pricePerDay: kes(8000) } as const
  const { pitch, pressFirst } = await openInsights({ ...home, priceRules: [] })
  const [quiet] = await screen.findAllByText(/^💤 \w{3} night · \d+% booked$/)
  await pressFirst()
  await see('✓ Off-peak −20% added')
  const [rule] = pitch.priceRules ?? []
  expect(rule).toMatchObject({ from: 0, to: 1440, adjustBps: -2000 })
  const [day = 0] = rule?.kind === 'weekly' ? rule.days : []
  expect(quiet).toHaveTextContent(new RegExp(`${DOW_LABEL[day]} night`))
})

test('where nobody books by the hour, no hour can be made cheaper', async () => {
  await openInsights({ category: 'sports_gym', pricePerHour: null, pricePerDay: kes(800) })
  await see('QUIETEST')
  expect(screen.queryByText('Make −20%')).toBeNull()
})
