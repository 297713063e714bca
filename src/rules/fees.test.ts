import {
  advancePayout,
  bookingsToNextTier,
  type FeeInput,
  loyaltyTierFor,
  quoteFees,
  renterTotalCents,
} from './fees'

const newRenter: FeeInput = {
  baseCents: 200_000,
  loyaltyTier: 'new',
  insuranceTier: 'basic',
  band: 'neutral',
}

test('a quote in full', () => {
  expect(quoteFees(newRenter)).toEqual({
    baseCents: 200_000,
    surchargeCents: 0,
    platformFeeCents: 14_000,
    platformFeeBps: 700,
    protectionFeeCents: 9_600,
    protectionFeeBps: 400,
    riskMultiplierHundredths: 120,
    totalCents: 223_600,
    ownerFeeCents: 10_000,
    ownerPayoutCents: 190_000,
  })
  expect(renterTotalCents(newRenter)).toBe(225_000)
})

test.each<[string, FeeInput, Partial<ReturnType<typeof quoteFees>>, number]>([
  [
    'a campaign cuts the renter’s fee, not the owner’s',
    { ...newRenter, platformFeeCutBps: 2_500 },
    { platformFeeBps: 525, platformFeeCents: 10_500, totalCents: 220_100, ownerFeeCents: 10_000 },
    225_000,
  ],
  [
    'a cut beyond the whole fee leaves nothing to pay',
    { ...newRenter, platformFeeCutBps: 20_000 },
    { platformFeeCents: 0, totalCents: 209_600 },
    210_000,
  ],
  [
    'a negative cut doesn’t raise the fee',
    { ...newRenter, platformFeeCutBps: -5_000 },
    { platformFeeCents: 14_000 },
    225_000,
  ],
  [
    'each fee is rounded once, by itself',
    { baseCents: 101_000, loyaltyTier: 'elite', insuranceTier: 'premium', band: 'elite' },
    {
      platformFeeCents: 1_000,
      protectionFeeCents: 5_700,
      ownerFeeCents: 5_100,
      totalCents: 107_700,
    },
    110_000,
  ],
  [
    'fees are taken on the surcharge too',
    {
      baseCents: 150_000,
      surchargeCents: 25_000,
      loyaltyTier: 'gold',
      insuranceTier: 'standard',
      band: 'caution',
    },
    {
      platformFeeCents: 5_300,
      protectionFeeCents: 15_800,
      ownerFeeCents: 8_800,
      ownerPayoutCents: 166_200,
    },
    200_000,
  ],
  [
    'a total on a multiple of KES 50 stays',
    { baseCents: 100_000, loyaltyTier: 'silver', insuranceTier: 'premium', band: 'warning' },
    { totalCents: 120_000 },
    120_000,
  ],
  [
    'a waived owner’s fee is all the owner’s',
    { ...newRenter, ownerFeeWaived: true },
    { ownerFeeCents: 0, ownerPayoutCents: 200_000, totalCents: 223_600 },
    225_000,
  ],
])('%s', (_, input, quote, renterTotal) => {
  expect(quoteFees(input)).toMatchObject(quote)
  expect(renterTotalCents(input)).toBe(renterTotal)
})

test('wrong money names its field instead of giving a price', () => {
  expect(() => quoteFees({ ...newRenter, baseCents: NaN })).toThrow('baseCents must be')
  expect(() => renterTotalCents({ ...newRenter, surchargeCents: -1 })).toThrow(
    'surchargeCents must be',
  )
})

test('an instant payout costs 1.5 %, in whole shillings', () => {
  expect(advancePayout(123_450)).toEqual({ feeCents: 1_900, netCents: 121_550 })
  expect(advancePayout(0)).toEqual({ feeCents: 0, netCents: 0 })
})

test('loyalty grows with the bookings', () => {
  expect([0, 2, 3, 49, 50].map(loyaltyTierFor)).toEqual(['new', 'new', 'bronze', 'gold', 'elite'])
  expect([0, 3, 49, 50].map(bookingsToNextTier)).toEqual([
    { next: 'bronze', remaining: 3 },
    { next: 'silver', remaining: 7 },
    { next: 'elite', remaining: 1 },
    null,
  ])
})
