import { StyleSheet, Text, View } from 'react-native'

import { formatKes, withWholeAmounts } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { Card } from '@/core/ui/Card'
import { space, type } from '@/core/ui/theme'
import { Toggle } from '@/core/ui/Toggle'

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
        <Text style={type.h3}>
          {withWholeAmounts(
            t('{amount} from your ZUVO wallet ✓', { amount: formatKes(paidCents) }),
          )}
        </Text>
        {rest ? <Text style={type.bodyS}>{t(rest)}</Text> : null}
      </Card>
    )
  }
  return (
    <Card style={styles.card}>
      <View style={[styles.text, styles.beside]}>
        <Text style={type.h3}>{t('Use my ZUVO wallet')}</Text>
        <Text style={type.bodyS}>
          {t(`{balance} available — {amount} goes towards ${noun}.`, {
            balance: formatKes(balanceCents),
            amount: formatKes(Math.min(balanceCents, dueCents)),
          })}
        </Text>
      </View>
      <Toggle label={t('Use my ZUVO wallet')} value={isWanted} onChange={onChange} />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  text: { gap: space.xs },
  beside: { flex: 1 },
})
