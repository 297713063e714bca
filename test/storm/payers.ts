import { act } from '@testing-library/react-native'

import { formatKes } from '@/rules'
import { answerCard, answerPrompt } from '@sandbox/payments/payers'
import { fail, isOnItsWay, payoutsOf, sendOff } from '@sandbox/payments/payouts'
import { answerRequest, mayDecide } from '@sandbox/payments/requests'
import { payAsSponsor, sponsorsOf } from '@sandbox/teams/sponsors'

import type { Scene } from './scene'

/** Has no app. */
export const SPONSOR = '+254711000999'
const MOST_GIVEN_CENTS = 100_000

const PROMPT_ANSWERS = ['paid', 'paid', 'wrong_pin', 'cancelled', 'no_money', 'no_answer'] as const

type Mood = {
  /** Then they pay whatever they are asked for. */
  isCalm: boolean
  /** The person knows that they have what they wanted, and pays for no second one. */
  isOver: boolean
}

/** What people do with prompts, card pages and requests, and M-Pesa with payouts. */
export function payersAnswer(
  { dice, sandbox, weather, note, walk }: Scene,
  { isCalm, isOver }: Mood,
) {
  const { world } = sandbox
  /** A phone shows one prompt after the other. */
  const busyPhones = new Set<string>()
  const isLeftAlone = () => !isCalm && dice.chance(0.5)
  act(() => {
    for (const prompt of world.prompts) {
      if (prompt.status !== 'open' || busyPhones.has(prompt.phone) || isLeftAlone()) continue
      const answer = isOver ? 'cancelled' : isCalm ? 'paid' : dice.pick(PROMPT_ANSWERS)
      note(`  M-Pesa prompt, ${formatKes(prompt.amountCents)}: ${answer}`)
      answerPrompt(world, prompt, answer)
      if (answer === 'paid') busyPhones.add(prompt.phone)
    }
    for (const booking of world.bookings.values()) {
      const { link, leftCents } = sponsorsOf(sandbox, booking, '')
      if (!link || leftCents < MOST_GIVEN_CENTS || isLeftAlone()) continue
      const amountCents = dice.pick([MOST_GIVEN_CENTS / 2, MOST_GIVEN_CENTS])
      note(`  a sponsor, ${formatKes(amountCents)}`)
      const code = link.url.replace(/.*\//, '')
      payAsSponsor(sandbox, code, { name: 'Mama Atieno', phone: SPONSOR, amountCents })
    }
    const pages = [...world.cardPages.values()].filter(
      ({ id, status }) => status === 'open' && weather.hasTold(id),
    )
    for (const page of pages) {
      if (isLeftAlone()) continue
      // Whoever has opened another one has closed those before it.
      const pays = page === pages.at(-1) && !isOver && (isCalm || dice.chance(0.6))
      const answer = pays ? 'paid' : 'declined'
      note(`  card page, ${formatKes(page.amountCents)}: ${answer}`)
      answerCard(world, page, answer)
    }
    for (const payout of payoutsOf(world)) {
      if (!isOnItsWay(payout) || isLeftAlone()) continue
      const arrives = isCalm || isOver || dice.chance(0.7)
      note(`  payout, ${formatKes(payout.amountCents)}: ${arrives ? 'sent' : 'fails'}`)
      if (arrives) sendOff(sandbox, payout)
      else fail(sandbox, payout, 'MPESA_LIMIT')
    }
    for (const request of world.requests.values()) {
      if (request.status !== 'waiting' || !request.bill.isOpen() || isLeftAlone()) continue
      // They decide on their own phone.
      if (mayDecide(world, request, walk.person)) continue
      const answer = isCalm || dice.chance(0.7) ? 'approved' : 'declined'
      note(`  request, ${formatKes(request.amountCents)}: ${answer}`)
      answerRequest(sandbox, request, answer)
    }
  })
}
