import { Text } from 'react-native'

import type { DeletionCheck } from '@/core/api/records/user'
import { percentOf } from '@/core/format/figures'
import { useAuth } from '@/core/session/AuthProvider'
import { SUPPORT_EMAIL } from '@/core/settings'
import { Button } from '@/core/ui/Button'
import { Live } from '@/core/ui/Live'
import { Missing } from '@/core/ui/Missing'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { ADVANCE_PAYOUT_FEE_BPS, isWalletLast, MIN_RENTER_WITHDRAWAL, formatKes } from '@/rules'

import { ConfirmPhone } from '../ConfirmPhone'
import { feeOf } from '../withdraw/feeOf'
import type { Withdrawal } from '../withdraw/useWithdrawal'
import { Bullets } from './Bullets'

type BlockersProps = {
  check: DeletionCheck
  busy: boolean
  /** The wallet has been emptied here. */
  isSent: boolean
  onWithdraw: (withdrawal: Withdrawal) => Promise<void>
}

/** What has to be settled first, and the way to do it where there is one here. */
export function Blockers({ check, busy, isSent, onWithdraw }: BlockersProps) {
  const { blockers } = check
  const hasMoney = blockers.some(({ code }) => code === 'WALLET_NOT_EMPTY')
  return (
    <>
      {hasMoney ? <ConfirmPhone /> : null}
      <Notice tone="red" title="Before you can delete your account">
        <Bullets lines={blockers.map(({ text }) => text)} />
        {hasMoney ? <EmptyWallet check={check} busy={busy} onWithdraw={onWithdraw} /> : null}
        {isSent && !hasMoney ? (
          <Live>
            <Prose style={type.bodyS}>
              Withdrawal sent. Once it reaches your M-Pesa, pull down to refresh and finish here.
            </Prose>
          </Live>
        ) : null}
        <Text style={type.caption}>{`Need help? Email ${SUPPORT_EMAIL}.`}</Text>
      </Notice>
    </>
  )
}

/** Whoever has more to settle withdraws like anybody else: they may well stay. */
function EmptyWallet({ check, busy, onWithdraw }: Omit<BlockersProps, 'isSent'>) {
  const { me } = useAuth()
  const { blockers, wallet_balance_cents: balanceCents } = check
  const cents = balanceCents - (balanceCents % 100)
  const isLast = isWalletLast(blockers.map(({ code }) => code))
  const isTooLittle = !isLast && cents < MIN_RENTER_WITHDRAWAL
  const feeCents = isLast || isTooLittle || !me ? 0 : feeOf(cents, me)
  return (
    <>
      <Missing>{isTooLittle && 'Settle the rest first.'}</Missing>
      <Button
        variant="mpesa"
        title={`Withdraw ${formatKes(cents - feeCents)} to M-Pesa`}
        loading={busy}
        disabled={!me || me.phone_verified === false || isTooLittle}
        onPress={() => void onWithdraw({ amount_cents: cents, ...(isLast && { closing: true }) })}
      />
      {feeCents > 0 ? (
        <Prose style={type.caption}>
          {`The instant payout fee (${percentOf(ADVANCE_PAYOUT_FEE_BPS)}) is ${formatKes(feeCents)}. There is none once the rest is settled.`}
        </Prose>
      ) : null}
    </>
  )
}
