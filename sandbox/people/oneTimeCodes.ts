import { randomInt } from 'node:crypto'

import { HOUR_MS, MINUTE_MS, OTP } from '@/rules'

import { newId } from '../ids'
import { refuse } from '../refusal'
import type { OneTimeCode, World } from '../world'

type Recipient = {
  kind: 'sms' | 'mail'
  /** The whole phone number or e-mail address. */
  to: string
  /** What the code is good for, down to whom: "register:+254712345678". */
  purpose: string
}

/**
 * Sends each recipient a code of their own, or nobody any: a refusal for the second would leave
 * the first one waiting for the rest.
 */
export function sendCodes(world: World, recipients: Recipient[]) {
  for (const { to } of recipients) refuseTooMany(world, to)
  for (const { kind, to, purpose } of recipients) {
    const code = String(randomInt(10 ** OTP.length)).padStart(OTP.length, '0')
    const at = world.now()
    world.codes.push({ to, purpose, code, sentAt: at, wrongTriesAt: [], used: false })
    world.sent.push({
      id: newId(),
      at,
      kind,
      to,
      text: `${code} is your ZUVO code. It works for ${OTP.validityMs / MINUTE_MS} minutes. Don’t share it with anyone.`,
      code,
    })
  }
}

function refuseTooMany(world: World, to: string) {
  refuseLocked(world, to)
  const now = world.now()
  const earlier = world.codes.filter((code) => code.to === to).map(({ sentAt }) => sentAt)
  const last = earlier.at(-1) ?? -Infinity
  const waitMs = last + OTP.resendAfterMs - now
  if (waitMs > 0) {
    refuse(429, 'OTP_RESEND_TOO_SOON', { retry_after_seconds: Math.ceil(waitMs / 1000) })
  }
  const firstOfFull = earlier.at(-OTP.sendsPerPhonePerHour) ?? -Infinity
  if (last - firstOfFull < HOUR_MS && now < last + OTP.phoneLockoutMs)
    refuse(429, 'OTP_PHONE_LIMIT')
}

/** Too many wrong codes within half an hour lock the address for a day. */
function refuseLocked(world: World, to: string) {
  const wrong = world.codes
    .filter((code) => code.to === to)
    .flatMap(({ wrongTriesAt }) => wrongTriesAt)
    .slice(-OTP.wrongAttemptsBeforeDayLock)
  const [first = 0] = wrong
  const last = wrong.at(-1) ?? 0
  if (
    wrong.length === OTP.wrongAttemptsBeforeDayLock &&
    last - first <= OTP.wrongAttemptsWindowMs &&
    world.now() < last + OTP.dayLockMs
  ) {
    refuse(429, 'OTP_LOCKED')
  }
}

/**
 * The newest code for this purpose, if it is what was typed. The caller marks it used once all
 * else is right too, so that nobody needs a second code because of a missing e-mail address.
 */
export function rightCode(world: World, purpose: string, typed: unknown): OneTimeCode {
  const code = world.codes.filter((sent) => sent.purpose === purpose).at(-1)
  if (!code) return refuse(400, 'OTP_EXPIRED')
  refuseLocked(world, code.to)
  const isVoid = () => code.used || code.wrongTriesAt.length >= OTP.wrongAttemptsPerCode
  if (isVoid()) refuse(400, 'OTP_INVALIDATED')
  if (world.now() >= code.sentAt + OTP.validityMs) refuse(400, 'OTP_EXPIRED')
  if (code.code !== typed) {
    code.wrongTriesAt.push(world.now())
    refuseLocked(world, code.to)
    refuse(400, isVoid() ? 'OTP_INVALIDATED' : 'OTP_INCORRECT')
  }
  return code
}
