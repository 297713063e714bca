import { StyleSheet, Text } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { ToggleCard } from '@/core/ui/Toggle'
import { formatKes } from '@/rules'

type Wallet = {
  /** It may pay here: wallet payments are on, and nobody else pays. */
  isOpen: boolean
  dueCents: number
  /** What it has paid already. */
  paidCents: number
  balanceCents: number
  /** The person wants to use it. */
  isWanted: boolean
}

/** The wallet pays first, M-Pesa or a card the rest. */
export function walletFirst({ isOpen, dueCents, paidCents, balanceCents, isWanted }: Wallet) {
  const isOffered = isOpen && dueCents > 0 && (paidCents > 0 || balanceCents > 0)
  const toTakeCents =
    isOffered && isWanted && paidCents === 0 ? Math.min(balanceCents, dueCents) : 0
  const walletCents = paidCents || toTakeCents
  return {
    isOffered,
    /** What the wallet is still to be asked for. */
    toTakeCents,
    /** Paid by the wallet already, or about to be. */
    walletCents,
    restCents: Math.max(0, dueCents - walletCents),
  }
}

type WalletCardProps = Pick<Wallet, 'dueCents' | 'paidCents' | 'balanceCents' | 'isWanted'> & {
  /** "this booking", "your ticket" */
  noun: string
  /** How what the wallet has left is paid. */
  rest: string | null
  onChange: (isWanted: boolean) => void
}

/** Offers to take money from the wallet first, or tells what came from there. */
export function WalletCard(props: WalletCardProps) {
  const { dueCents, paidCents, balanceCents, isWanted, noun, rest, onChange } = props
  const t = useT()
  if (paidCents > 0) {
    return (
      <Card style={styles.text}>
        <Prose style={type.h3}>
          {t('{amount} from your ZUVO wallet ✓', { amount: formatKes(paidCents) })}
        </Prose>
        {rest ? <Text style={type.bodyS}>{t(rest)}</Text> : null}
      </Card>
    )
  }
  return (
    <ToggleCard
      title={t('Use my ZUVO wallet')}
      text={t(`{balance} available — {amount} goes towards ${noun}.`, {
        balance: formatKes(balanceCents),
        amount: formatKes(Math.min(balanceCents, dueCents)),
      })}
      value={isWanted}
      onChange={onChange}
    />
  )
}

const styles = StyleSheet.create({
  text: { gap: space.xs },
})
