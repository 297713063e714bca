import { randomInt } from 'node:crypto'

import {
  cardCharged,
  formatKes,
  MINUTE_MS,
  STK_PUSH_TIMEOUT_MS,
  STK_RESEND_AFTER_MS,
} from '@/rules'

import { newId } from '../ids'
import { sendNotice } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import type { PromptAnswer, World } from '../world'
import { openCardPage, sendPrompt } from './payers'
import type { Attempt } from './records'
import { sendToPhone } from './sentBack'
import { moveMoney } from './wallet'

const CARD_PAGE_MS = 15 * MINUTE_MS

/** The part of a card payment that the card company keeps. */
export const CARD_FEE_BPS = 290

type Ask = Omit<Attempt, 'id' | 'at' | 'status' | 'failureCode'>

/**
 * Sends a prompt or opens a card page. Asked again within a minute for the same thing, the one
 * that is open still stands: a payer who pressed twice is asked once.
 */
export function askForMoney({ world }: Sandbox, ask: Ask): Attempt {
  const open = [...world.attempts.values()].find(
    (attempt) =>
      attempt.status === 'initiated' &&
      attempt.forId === ask.forId &&
      attempt.purpose === ask.purpose &&
      attempt.by === ask.by &&
      attempt.phone === ask.phone &&
      attempt.amountCents === ask.amountCents &&
      world.now() < attempt.at + STK_RESEND_AFTER_MS,
  )
  if (open) return open

  const { id } =
    ask.by === 'card'
      ? openCardPage(world, {
          amountCents: cardCharged(ask.amountCents, CARD_FEE_BPS),
          purpose: ask.text,
        })
      : sendPrompt(world, { phone: ask.phone, amountCents: ask.amountCents, purpose: ask.text })
  const attempt: Attempt = {
    ...ask,
    id,
    at: world.now(),
    status: 'initiated',
    failureCode: null,
  }
  world.attempts.set(id, attempt)
  return attempt
}

/** The last one for this purpose that nobody has answered yet. */
export const openAttempt = (
  world: World,
  forId: string,
  purpose: string,
  { sentBefore = Infinity } = {},
) =>
  [...world.attempts.values()]
    .filter(
      (attempt) =>
        attempt.status === 'initiated' &&
        attempt.forId === forId &&
        attempt.purpose === purpose &&
        attempt.at < sentBefore,
    )
    .pop()

const FAILURE_CODE: Record<Exclude<PromptAnswer, 'paid'>, string> = {
  wrong_pin: 'WRONG_PIN',
  cancelled: 'CANCELLED_BY_USER',
  no_money: 'INSUFFICIENT_FUNDS',
  phone_off: 'PHONE_UNREACHABLE',
  no_answer: 'PROMPT_EXPIRED',
}

/** Hears what payers do with their prompts and card pages. */
export function followPayers(sandbox: Sandbox) {
  const { world } = sandbox
  world.onPromptAnswered.push(({ id, answer }) => {
    const attempt = world.attempts.get(id)
    if (!attempt || !answer) return
    if (answer === 'paid') succeed(sandbox, attempt)
    else fail(attempt, FAILURE_CODE[answer])
  })
  world.onCardAnswered.push(({ id, answer }) => {
    const attempt = world.attempts.get(id)
    if (!attempt) return
    if (answer === 'paid') succeed(sandbox, attempt)
    else fail(attempt, 'CARD_DECLINED')
  })
}

/**
 * The money is there, however late. What it can't be spent on any more is the payer's, and they are
 * told. All that is done before the attempt reads "succeeded", as the app reads on then.
 */
function succeed(sandbox: Sandbox, attempt: Attempt) {
  const { by, payerId, phone, amountCents } = attempt
  const reference = by === 'card' ? 'Card' : mpesaCode()
  const spent = attempt.spend({
    at: sandbox.world.now(),
    by,
    payerId,
    ...(payerId === null && { phone }),
    amountCents,
    ...(by === 'card' && { cardFeeCents: cardCharged(amountCents, CARD_FEE_BPS) - amountCents }),
    reference,
  })
  if (spent !== true) {
    const why = spent || `${attempt.text} no longer needed it.`
    giveBack(sandbox, attempt, { why, notes: `Payment ${reference} that wasn’t used` })
  }
  attempt.status = 'succeeded'
  attempt.failureCode = null
}

function giveBack(
  sandbox: Sandbox,
  { payerId, phone, amountCents }: Attempt,
  { why, notes }: { why: string; notes: string },
) {
  if (payerId === null) return sendToPhone(sandbox.world, phone, { cents: amountCents, notes })
  moveMoney(sandbox, payerId, { type: 'renter_credit', amountCents, notes })
  sendNotice(sandbox, payerId, {
    title: `${formatKes(amountCents)} is in your ZUVO wallet`,
    body: why,
    route: '/wallet',
  })
}

function fail(attempt: Attempt, failureCode: string) {
  if (attempt.status !== 'initiated') return
  attempt.status = failureCode === 'PROMPT_EXPIRED' ? 'expired' : 'failed'
  attempt.failureCode = failureCode
  attempt.onFail()
}

/** Gives up on payers who never answered. */
export function expireAttempts(world: World) {
  for (const attempt of world.attempts.values()) {
    const patience = attempt.by === 'card' ? CARD_PAGE_MS : STK_PUSH_TIMEOUT_MS
    if (world.now() >= attempt.at + patience) fail(attempt, 'PROMPT_EXPIRED')
  }
}

/** Charges a card that was saved, without asking anybody. False: it was refused. */
export function chargeSavedCard(
  { world }: Sandbox,
  {
    isRefused = false,
    ...charge
  }: Pick<Attempt, 'forId' | 'purpose' | 'amountCents' | 'text'> & { isRefused?: boolean },
): boolean {
  const id = newId()
  world.attempts.set(id, {
    ...charge,
    id,
    by: 'card',
    phone: '',
    payerId: null,
    at: world.now(),
    status: isRefused ? 'failed' : 'succeeded',
    failureCode: isRefused ? 'CARD_DECLINED' : null,
    spend: () => false,
    onFail: () => {},
  })
  return !isRefused
}

/** As M-Pesa writes them: "TA1QK7M2XW". */
const CODE_SYMBOLS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ'
export const mpesaCode = () =>
  `T${Array.from({ length: 9 }, () => CODE_SYMBOLS.charAt(randomInt(36))).join('')}`
