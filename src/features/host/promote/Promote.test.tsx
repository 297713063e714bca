import type { PromotionOptions } from '@/core/api/records/promotion'
import { refresh } from '@/core/cache/refresh'
import { kes } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import { personId } from '@sandbox/people/seed'
import { promotionsOf } from '@sandbox/promotions/store'
import {
  act,
  createSandbox,
  cutAnswers,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { Promotions } from '../promotions/Promotions'
import { chosenTerms, tapChoices } from './options'
import { Promote } from './Promote'

const PITCH = listingId('mpaka-five')

async function open(walletKes = 0) {
  const sandbox = createSandbox()
  const owner = sandbox.world.people.get(personId('owner'))!
  owner.record.wallet_balance_cents = kes(walletKes)
  const { queryClient } = await openApp(`/owner/promote/${PITCH}`, {
    routes: {
      'owner/promote/[id]': Promote,
      'owner/promotions': Promotions,
      me: standIn('Profile'),
    },
    sandbox,
    as: 'owner',
  })
  const own = () => promotionsOf(sandbox.world).filter(({ targetId }) => targetId === PITCH)
  return { sandbox, owner, own, queryClient }
}

test('a top spot is paid by M-Pesa, and once, though the first PIN was wrong', async () => {
  const { sandbox, own } = await open()
  const { world } = sandbox
  world.controls.promptsWait = true
  const answer = (how: 'wrong_pin' | 'paid') => {
    const prompt = world.prompts.at(-1)!
    Object.assign(prompt, { status: 'answered', answer: how })
    world.onPromptAnswered.forEach((hear) => hear(prompt))
  }
  await press('2 weeks')
  await press('Feature for 2 weeks')
  await see('Enter your M-Pesa PIN to pay KES 2,000. Featured starts as soon as it lands.')
  await press('OK')
  expect(await button('1 week')).toBeDisabled()
  answer('wrong_pin')
  await pass(3000)
  await see(/The M-Pesa payment didn’t go through/)
  expect(await button('1 week')).toBeEnabled()

  await press('Feature for 2 weeks')
  await see('Check your phone')
  answer('paid')
  await pass(3000)
  await see('Featured is live 🚀')
  expect(screen.queryByText('Check your phone')).toBeNull()
  await press('OK')
  await see(/^✓ Featured until/)
  expect(own()).toEqual([expect.objectContaining({ status: 'active', weeks: 2 })])

  await press('See all my promotions and results')
  await see('LIVE · FEATURED 2 WK')
  await see('KES 0 booked · KES 2,000 paid')
})

test('earnings pay a top spot once, even when the answer gets lost', async () => {
  const { sandbox, owner, own } = await open(3000)
  await press('ZUVO earnings · KES 3,000')
  loseAnswers(/\/promotions$/)
  await press('Feature for 1 week')
  useSandbox(sandbox)
  await see(/^✓ Featured until/)
  expect(own()).toHaveLength(1)
  expect(owner.record.wallet_balance_cents).toBe(kes(2000))
})

test('a top spot that was stopped isn’t said to run again, when half of an old answer comes', async () => {
  const { sandbox, own } = await open(3000)
  const buy = () => press('Feature for 1 week')
  await press('ZUVO earnings · KES 3,000')
  loseAnswers(/\/promotions$/)
  await buy()
  useSandbox(sandbox)
  await press('Stop Featured')
  await press('Stop')
  await press('ZUVO earnings · KES 2,000')
  cutAnswers(/\/promotions$/)
  await buy()
  await see(/No connection/)
  useSandbox(sandbox)
  await buy()
  await see('Featured is live 🚀')
  await press('OK')
  expect(own().map(({ status }) => status)).toEqual(['stopped', 'active'])
})

test.each([
  ['a top spot was stopped', 'answer'],
  ['its owner was asked whether to stop it', 'question'],
])('an answer that comes once %s doesn’t say that it is live', async (_, first) => {
  const { sandbox, own, queryClient } = await open(3000)
  let arrive = () => {}
  const isLate = new Promise<void>((resolve) => (arrive = resolve))
  const fetch = async (request: Request) => {
    const answer = await sandbox.fetch(request)
    if (request.method === 'POST' && request.url.endsWith('/promotions')) await isLate
    return answer
  }
  useSandbox({ ...sandbox, fetch })
  await press('ZUVO earnings · KES 3,000')
  await press('Feature for 1 week')
  await waitFor(() => expect(own()).toHaveLength(1))
  await act(() => refresh(queryClient, 'promotion'))
  await press('Stop Featured')
  if (first === 'question') await act(async () => arrive())
  await press('Stop')
  await button('Feature for 1 week')
  await act(async () => arrive())
  await waitFor(async () => expect(await button('Feature for 1 week')).toBeEnabled())
  expect(screen.queryByText('Featured is live 🚀')).toBeNull()
})

test('pay per tap needs earnings; its bid changes at a press, and it stops when sure', async () => {
  const { own } = await open(500)
  await press('KES 50')
  await press('Start pay per tap at KES 50')
  await press('OK')
  await see('✓ On · KES 50 a tap, up to KES 500 a day')
  await press('KES 20')
  await see('✓ On · KES 20 a tap, up to KES 500 a day')
  await press('Stop pay per tap')
  // The question's own button is the last one.
  const stops = await screen.findAllByRole('button', { name: 'Stop' })
  await act(async () => fireEvent.press(stops.at(-1)!))
  await button('Start pay per tap at KES 20')
  expect(own()).toEqual([expect.objectContaining({ status: 'stopped' })])
})

test.each([
  ['Start Boost at +5%', '+8%'],
  ['Start pay per tap at KES 20', 'KES 50'],
])('while “%s” is sent, no other price can be chosen', async (start, other) => {
  await open(500)
  slowDown(/\/promotions$/, 300)
  await press(start)
  expect(await button(other)).toBeDisabled()
  await press('OK')
})

test('what isn’t ready to be seen says why, and starts nothing', async () => {
  const sandbox = createSandbox()
  sandbox.world.listings.get(PITCH)!.images.splice(3)
  await openApp(`/owner/promote/${PITCH}`, {
    routes: { 'owner/promote/[id]': Promote },
    sandbox,
    as: 'owner',
  })
  // Above all, and again beside each button.
  expect(await screen.findAllByText(/^Add at least 5 photos first/)).toHaveLength(4)
  for (const name of ['Feature for 1 week', 'Start Boost at +5%', 'Start pay per tap at KES 20']) {
    expect(screen.getByRole('button', { name })).toBeDisabled()
  }
})

describe('bids and daily limits', () => {
  const withLimits = (cpc: PromotionOptions['cpc']) => tapChoices({ cpc } as PromotionOptions)
  const limits = {
    minBidKes: 30,
    maxBidKes: 500,
    minDailyKes: 100,
    maxDailyKes: 50_000,
    defaultBidKes: 50,
  }

  it('are the usual ones that the server allows', () => {
    expect(withLimits(null)).toMatchObject({
      bids: [10, 20, 50, 100],
      dailies: [100, 200, 500, 1000, 2500],
    })
    expect(withLimits(limits).bids).toEqual([30, 50, 100])
  })

  it.each([
    [null, {}, { bid: 20, daily: 500 }],
    [limits, {}, { bid: 50, daily: 500 }],
    [{ ...limits, defaultBidKes: 70 }, {}, { bid: 30, daily: 500 }],
    [{ ...limits, minBidKes: 100, minDailyKes: 50 }, { daily: 50 }, { bid: 100, daily: 200 }],
  ])('start with what fits: %o, %o', (cpc, chosen, terms) => {
    expect(chosenTerms(withLimits(cpc), chosen)).toEqual(terms)
  })
})
