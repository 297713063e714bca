import type { ScoreSummary } from '@/core/api/records/score'
import { colors } from '@/core/ui/theme'
import { openApp, screen } from '@test/openApp'
import { see } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { Score } from './Score'

const routes = { score: Score }

const answer = (reply: Partial<ScoreSummary>) =>
  sandboxWhere('/v1/scores/me', () =>
    Response.json({
      renter: { score: 640, band: 'developing', bandLabel: 'Developing', dimensions: [] },
      history: [],
      ...reply,
    } satisfies ScoreSummary),
  )

test('tells a host both scores, what builds them, and how they came about', async () => {
  await openApp('/score', { routes, as: 'owner' })
  await see('861')
  await see('⭐ Trusted')
  await see('Owner score: 861')
  await see('1,240 completed bookings as owner')
  await see('Renters see your owner score on your listings.')
  await see('Earlier points')
})

test('shows gains, losses and standstill apart', async () => {
  const dimension = (key: string, points: number) => ({ key, label: key, weight: 20, points })
  const renter = { score: 640, band: 'developing', bandLabel: 'Developing' } as const
  const dimensions = [dimension('a', 12), dimension('b', -5), dimension('c', 0)]
  const at = '2027-01-02T09:00:00Z'
  const change = { id: 'x', role: 'owner', reason: 'Nothing moved', at, scoreAfter: 1000 } as const
  const sandbox = answer({
    renter: { ...renter, dimensions },
    owner: { score: 500, completions: 1, publicVisibility: 'hidden' },
    history: [{ ...change, points: 0 }],
  })
  await openApp('/score', { routes, sandbox, as: 'renter' })
  expect(await screen.findByText('+12')).toHaveStyle({ color: colors.success })
  expect(screen.getByText('-5')).toHaveStyle({ color: colors.error })
  const [standstill, unmoved] = screen.getAllByText('0')
  expect(standstill).toHaveStyle({ color: colors.muted })
  expect(unmoved).toHaveStyle({ color: colors.success })
  await see('1 completed booking as owner')
  await see('🏠 Nothing moved')
  await see('Sat, 2 Jan · now 1000')
})

test('has no card for hosts, and no history, where there is none', async () => {
  await openApp('/score', { routes, sandbox: answer({}), as: 'renter' })
  await see('Nothing yet — your first completed booking starts your history.')
  expect(screen.queryByText(/Owner score/)).toBeNull()
})
