import { MINUTE_MS } from '@/rules'

import { openSandbox } from '../testClient'
import { rightCode, sendCodes } from './oneTimeCodes'

const phone = '+254798111222'
const purpose = `register:${phone}`

function open() {
  const { world, pass } = openSandbox()
  return {
    world,
    pass,
    send: (to = phone) => sendCodes(world, [{ kind: 'sms', to, purpose }]),
    answer: (code: string) => rightCode(world, purpose, code),
    right: () => world.sent.at(-1)?.code ?? 'none was sent',
    wrong: () => (world.sent.at(-1)?.code === '000000' ? '111111' : '000000'),
  }
}

test('a code works for ten minutes, once, and not after a newer one', () => {
  const { send, answer, right, pass } = open()
  send()
  const first = right()
  pass(MINUTE_MS)
  send()
  const second = right()
  if (first !== second) expect(() => answer(first)).toThrow('OTP_INCORRECT')
  answer(second).used = true
  expect(() => answer(second)).toThrow('OTP_INVALIDATED')

  pass(MINUTE_MS)
  send()
  pass(10 * MINUTE_MS)
  expect(() => answer(right())).toThrow('OTP_EXPIRED')
})

test('a number gets one code a minute and three an hour; others are not held up', () => {
  const { send, pass } = open()
  send()
  pass(MINUTE_MS - 1)
  expect(() => send()).toThrow('OTP_RESEND_TOO_SOON')
  send('+254711000000')
  for (let n = 0; n < 2; n++) {
    pass(MINUTE_MS)
    send()
  }
  pass(59 * MINUTE_MS)
  expect(() => send()).toThrow('OTP_PHONE_LIMIT')
  pass(MINUTE_MS)
  expect(() => send()).not.toThrow()
})

test('three wrong tries void a code, five lock the number for a day', () => {
  const { send, answer, right, wrong, pass } = open()
  send()
  expect(() => answer(wrong())).toThrow('OTP_INCORRECT')
  expect(() => answer(wrong())).toThrow('OTP_INCORRECT')
  expect(() => answer(wrong())).toThrow('OTP_INVALIDATED')
  expect(() => answer(right())).toThrow('OTP_INVALIDATED')

  pass(MINUTE_MS)
  send()
  expect(() => answer(wrong())).toThrow('OTP_INCORRECT')
  expect(() => answer(wrong())).toThrow('OTP_LOCKED')
  expect(() => answer(right())).toThrow('OTP_LOCKED')
  pass(23 * 60 * MINUTE_MS)
  expect(() => send()).toThrow('OTP_LOCKED')
  pass(60 * MINUTE_MS)
  expect(() => send()).not.toThrow()
})
