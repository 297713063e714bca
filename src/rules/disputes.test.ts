import { claimApprover, disputePriority, routeDispute, settleDispute } from './disputes'
import { kes } from './money'

test.each([
  [0, 'micro', 'junior_ops', 'low'],
  [kes(3_000) - 1, 'micro', 'junior_ops', 'low'],
  [kes(3_000), 'micro', 'ops_lead', 'medium'],
  [kes(10_000), 'small_pool', 'ops_lead', 'medium'],
  [kes(10_000) + 1, 'small_pool', 'founder', 'high'],
  [kes(30_000), 'small_pool', 'founder', 'high'],
  [kes(30_000) + 1, 'medium_insurer', 'insurer', 'high'],
  [kes(100_000) + 1, 'large_insurer', 'insurer', 'high'],
  [kes(200_000) + 1, 'total_loss', 'insurer', 'high'],
])(
  'a claim of %d cents goes to %s, is approved by %s and is %s',
  (cents, tier, approver, priority) => {
    expect(routeDispute(cents)).toBe(tier)
    expect(claimApprover(cents)).toBe(approver)
    expect(disputePriority('damage', cents)).toBe(priority)
    expect(disputePriority('safety_concern', cents)).toBe('critical')
  },
)

test('a claim that is no amount goes nowhere', () => {
  const message = 'claimedCents must be a non-negative integer number of cents, got -1'
  expect(() => routeDispute(-1)).toThrow(message)
  expect(() => claimApprover(-1)).toThrow(message)
})

describe('settling', () => {
  const dispute = {
    decision: 'owner_wins' as const,
    rentalPaidCents: kes(10_000),
    ownerPayoutCents: kes(9_000),
    renterRefundCents: 0,
    ownerCompensationCents: kes(50_000),
    depositCents: kes(20_000),
    ownerExcessCents: kes(5_000),
  }

  test('compensation comes from the deposit, then the insurer, then the pool', () => {
    expect(settleDispute(dispute)).toEqual({
      ownerRentalCents: kes(9_000),
      ownerCompensationCents: kes(45_000),
      ownerBearsCents: kes(5_000),
      renterRefundCents: 0,
      depositUsedCents: kes(20_000),
      depositReturnedCents: 0,
      poolCostCents: kes(25_000),
      insurerCostCents: 0,
      platformAbsorbsCents: 0,
      ownerTotalCents: kes(54_000),
      renterTotalCents: 0,
    })
    expect(settleDispute({ ...dispute, insurerCoverCents: kes(24_000) })).toMatchObject({
      insurerCostCents: kes(24_000),
      poolCostCents: kes(1_000),
    })
  })

  test('a refund above the owner’s share is made up by the platform', () => {
    const settlement = settleDispute({
      ...dispute,
      decision: 'renter_wins',
      renterRefundCents: kes(10_000),
      ownerCompensationCents: 0,
    })
    expect(settlement).toMatchObject({
      ownerRentalCents: 0,
      ownerTotalCents: 0,
      platformAbsorbsCents: kes(1_000),
      renterTotalCents: kes(30_000),
    })
  })

  test('an owner whose excess is above the damage bears all of it', () => {
    const settlement = settleDispute({ ...dispute, ownerCompensationCents: kes(4_000) })
    expect(settlement).toMatchObject({
      ownerBearsCents: kes(4_000),
      ownerCompensationCents: 0,
      depositReturnedCents: kes(20_000),
    })
  })

  test('the pool pays KES 30,000 and not a cent more', () => {
    const atLimit = { ...dispute, ownerCompensationCents: kes(55_000) }
    expect(settleDispute(atLimit).poolCostCents).toBe(kes(30_000))
    expect(() => settleDispute({ ...atLimit, ownerCompensationCents: kes(55_000) + 1 })).toThrow(
      'ESCALATE_TO_INSURER',
    )
  })

  test.each([
    [{ renterRefundCents: kes(10_001) }, 'REFUND_EXCEEDS_PAID'],
    [{ ownerPayoutCents: kes(10_001) }, 'PAYOUT_EXCEEDS_PAID'],
    [{ decision: 'renter_wins' }, 'RENTER_WINS_NO_COMPENSATION'],
    [{ renterRefundCents: 1 }, 'OWNER_WINS_NO_REFUND'],
    [{ decision: 'no_fault' }, 'NO_FAULT_NO_TRANSFERS'],
    [{ depositCents: 0.5 }, 'depositCents must be a non-negative integer number of cents, got 0.5'],
  ] as const)('%j is refused', (change, message) => {
    expect(() => settleDispute({ ...dispute, ...change })).toThrow(message)
  })
})
