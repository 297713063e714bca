import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { HIDDEN_BALANCE, useBalanceVisible } from '../balance'
import { BalanceEye } from '../BalanceEye'

/** The balance at a glance, hidden until asked for, and the way to the wallet. */
export function WalletCard({ balanceCents }: { balanceCents: number }) {
  const [visible] = useBalanceVisible()
  const amount = formatKes(balanceCents)
  return (
    <View style={styles.card}>
      <Pressable
        role="button"
        aria-label={visible ? `Wallet balance ${amount}. Open wallet` : 'Wallet. Open wallet'}
        onPress={() => router.push('/wallet')}
        style={styles.open}
      >
        <View>
          <Text style={type.caption}>Wallet balance</Text>
          <Text style={styles.amount}>{visible ? amount : HIDDEN_BALANCE}</Text>
        </View>
        <View style={styles.pill}>
          <Text style={styles.withdraw}>Withdraw</Text>
          <Icon name="chevronRight" size={14} color={colors.forest} />
        </View>
      </Pressable>
      <BalanceEye color={colors.muted} />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row-reverse',
    alignItems: 'center',
    marginTop: space.md,
    backgroundColor: colors.white,
    borderRadius: radius.lg,
    paddingLeft: space.xs,
  },
  open: {
    flex: 1,
    flexDirection: 'row',
    // Large letters take the button to a line of its own.
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.sm,
    paddingVertical: space.md,
    paddingRight: space.md,
  },
  amount: { ...type.h2, fontFamily: font.display, fontVariant: ['tabular-nums'] },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    borderRadius: radius.pill,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
    backgroundColor: colors.forestTint,
  },
  withdraw: type.link,
})
