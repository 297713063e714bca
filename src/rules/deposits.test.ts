import {
  applyOwnerDepositChoice,
  calculateDeposit,
  depositColumn,
  DepositNotAllowedError,
  NO_DEPOSIT,
  validateOwnerOverride,
} from './deposits'

test('longer bookings fall into higher columns', () => {
  expect([23.99, 24, 72, 72.000000001, 72.5, 168, 169].map(depositColumn)).toEqual([
    0, 1, 1, 1, 2, 2, 3,
  ])
})

type Input = Parameters<typeof calculateDeposit>[0]

test.each<[Input, number, number]>([
  [{ depositClass: 'car', band: 'trusted', durationHours: 30 }, 250_000, 1],
  [{ depositClass: 'car', band: 'elite', durationHours: 5 }, 0, 0],
  [{ depositClass: 'motorbike', band: 'neutral', durationHours: 240 }, 600_000, 3],
  // 5,250 and 12,750 shillings, rounded up to the next hundred.
  [{ depositClass: 'car_high_value', band: 'caution', durationHours: 2 }, 530_000, 0],
  [{ depositClass: 'car_high_value', band: 'developing', durationDays: 8 }, 1_280_000, 3],
  [{ depositClass: 'van', band: 'neutral', durationDays: 0 }, 500_000, 1],
  [{ depositClass: 'van', band: 'neutral', durationHours: 2, durationDays: 9 }, 200_000, 0],
])('vehicle deposit of %o', (input, depositCents, column) => {
  expect(calculateDeposit(input)).toEqual({
    ...NO_DEPOSIT,
    depositCents,
    durationFactorHundredths: column,
  })
})

test.each<[Input, number, 'floor' | 'ceiling' | null]>([
  [{ depositClass: 'venue', band: 'elite', baseBookingCents: 500_000 }, 200_000, 'floor'],
  [{ depositClass: 'venue', band: 'elite', baseBookingCents: 1_000_000 }, 250_000, null],
  [{ depositClass: 'venue', band: 'elite', baseBookingCents: 20_000_000 }, 3_000_000, 'ceiling'],
  [{ depositClass: 'stay', band: 'trusted', baseBookingCents: 5_000_000 }, 500_000, null],
  [{ depositClass: 'stay', band: 'warning', baseBookingCents: 100_000 }, 750_000, 'floor'],
  [{ depositClass: 'stay', band: 'elite', baseBookingCents: 5_000_000 }, 0, null],
])('deposit on the price of %o', (input, depositCents, limit) => {
  expect(calculateDeposit(input)).toEqual({
    ...NO_DEPOSIT,
    depositCents,
    floorApplied: limit === 'floor',
    ceilingApplied: limit === 'ceiling',
  })
})

test('restricted renters are stopped only where there is a deposit', () => {
  expect(calculateDeposit({ depositClass: 'sports', band: 'restricted' })).toEqual(NO_DEPOSIT)
  const car = () => calculateDeposit({ depositClass: 'car', band: 'restricted', durationHours: 2 })
  expect(car).toThrow(DepositNotAllowedError)
  expect(car).toThrow('Restricted users cannot book car')
})

test.each<[Input, string]>([
  [{ depositClass: 'venue', band: 'neutral' }, 'venue deposit needs baseBookingCents'],
  [{ depositClass: 'stay', band: 'elite' }, 'stay deposit needs baseBookingCents'],
  [
    { depositClass: 'van', band: 'neutral', durationDays: null },
    'van deposit needs durationHours or durationDays',
  ],
])('%o lacks what the deposit is computed from', (input, message) => {
  expect(() => calculateDeposit(input)).toThrow(message)
})

test('an owner may move the deposit by half either way', () => {
  const accepted = [4_900, 5_000, 15_000, 15_100].map((own) => validateOwnerOverride(10_000, own))
  expect(accepted).toEqual([false, true, true, false])
  expect(validateOwnerOverride(0, 100)).toBe(false)
})

test('an owner may waive the deposit, but not of renters with a warning', () => {
  const waived = { depositCents: 0, waivedCents: 250_000 }
  const held = { depositCents: 250_000, waivedCents: 0 }
  expect(applyOwnerDepositChoice(250_000, 'trusted', false)).toEqual(waived)
  expect(applyOwnerDepositChoice(250_000, 'trusted', true)).toEqual(held)
  expect(applyOwnerDepositChoice(250_000, 'warning', false)).toEqual(held)
})
