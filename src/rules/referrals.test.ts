/*
 * Checks how referral codes are read and made, which problem a claim is told, and how much credit
 * a booking takes.
 */
import {
  creditToApply,
  normalizeReferralCode,
  referralClaimProblem,
  referralCodeFrom,
} from './referrals'

test.each([
  ['ab-c 23x', 'ABC23X'],
  ['ABC23O', null],
  ['ABC231', null],
  ['ABC23', null],
  ['ABC23XY', null],
  ['- - -', null],
  [undefined, null],
])('the referral code %j is read as %j', (typed, code) => {
  expect(normalizeReferralCode(typed)).toBe(code)
})

test('a code made from any bytes can be entered again', () => {
  // The alphabet has 31 symbols, so 31 wraps to the first one and 255 % 31 = 7 gives 9. The sixth
  // byte is absent and counts as 0, which gives the closing 2.
  expect(referralCodeFrom([0, 30, 31, 255, 8])).toBe('2Z29A2')
  expect(normalizeReferralCode(referralCodeFrom([7, 77, 177, 200, 250, 99]))).not.toBeNull()
})

test('a claim is told its first problem', () => {
  const signedUpAt = Date.parse('2027-03-01T10:00:00Z')
  const claim = {
    enabled: true,
    codeFound: true,
    ownCode: false,
    alreadyReferred: false,
    paidBookings: 0,
    now: signedUpAt + 1_209_600_000,
    signedUpAt: new Date(signedUpAt),
  }
  expect(referralClaimProblem(claim)).toBeNull()

  // The claim above comes exactly 14 days after signing up, which is still in time; one
  // millisecond more is not.
  const late = { ...claim, now: claim.now + 1 }
  expect(referralClaimProblem(late)).toBe('REFERRAL_TOO_LATE')

  const faults = [
    [{ paidBookings: 1 }, 'REFERRAL_AFTER_BOOKING'],
    [{ alreadyReferred: true }, 'REFERRAL_ALREADY_CLAIMED'],
    [{ ownCode: true }, 'REFERRAL_OWN_CODE'],
    [{ codeFound: false }, 'REFERRAL_CODE_INVALID'],
    [{ enabled: false }, 'REFERRALS_OFF'],
  ] as const
  // Faults pile up from the last check to the first, so each new problem has to win over those
  // added before it.
  let worse = late
  for (const [fault, problem] of faults) {
    worse = { ...worse, ...fault }
    expect(referralClaimProblem(worse)).toBe(problem)
  }
})

test('credit covers whole cents, and never a negative amount', () => {
  expect(creditToApply(1_500.7, 2_000)).toBe(1_500)
  expect(creditToApply(2_000, 1_500)).toBe(1_500)
  expect(creditToApply(1_500, -1)).toBe(0)
})
