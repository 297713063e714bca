import { Text } from 'react-native'

import type { DeletionCheck } from '@/core/api/records/user'
import { formatKes } from '@/core/format'
import { useAuth } from '@/core/session/AuthProvider'
import { SUPPORT_EMAIL } from '@/core/settings'
import { Button } from '@/core/ui/Button'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'

import { ConfirmPhone } from '../ConfirmPhone'
import { Bullets } from './Bullets'

type BlockersProps = {
  check: DeletionCheck
  busy: boolean
  /** The wallet has been emptied here. */
  isSent: boolean
  onWithdraw: (cents: number) => Promise<void>
}

/** What has to be settled first, and the way to do it where there is one here. */
export function Blockers({ check, busy, isSent, onWithdraw }: BlockersProps) {
  const { me } = useAuth()
  const { blockers, wallet_balance_cents: balanceCents } = check
  const closingCents = balanceCents - (balanceCents % 100)
  const hasMoney = blockers.some(({ code }) => code === 'WALLET_NOT_EMPTY')
  return (
    <>
      {hasMoney ? <ConfirmPhone /> : null}
      <Notice tone="red" title="Before you can delete your account">
        <Bullets lines={blockers.map(({ text }) => text)} />
        {hasMoney ? (
          <Button
            variant="mpesa"
            title={`Withdraw ${formatKes(closingCents)} to M-Pesa`}
            loading={busy}
            disabled={me?.phone_verified === false}
            onPress={() => void onWithdraw(closingCents)}
          />
        ) : null}
        {isSent && !hasMoney ? (
          <Prose aria-live="polite" style={type.bodyS}>
            Withdrawal sent. Once it reaches your M-Pesa, pull down to refresh and finish here.
          </Prose>
        ) : null}
        <Text style={type.caption}>{`Need help? Email ${SUPPORT_EMAIL}.`}</Text>
      </Notice>
    </>
  )
}
