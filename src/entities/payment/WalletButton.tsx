import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { track } from '@/core/analytics'
import { api, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { openLink } from '@/core/device/links'
import { tell } from '@/core/ui/dialog'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

import { useWalletAvailable } from './appConfig'

const CAPTION = {
  booking: 'Time and place on your lock screen and watch. Scan in with the QR here in the app.',
  ticket: 'Your QR on your lock screen and watch — works offline.',
}

type WalletButtonProps = { kind: keyof typeof CAPTION; id: string }

const notAdded = (why: string) => tell('Couldn’t add to Wallet', why)

/** Puts a booking or ticket into the phone's wallet; nothing where the server makes no passes. */
export function WalletButton({ kind, id }: WalletButtonProps) {
  const { google } = useWalletAvailable()
  const { run, busy } = useAction()
  const save = async () => {
    const { google: pass } = await needReply(
      api<{ google?: string }>('POST', '/wallet/links', { kind, id }),
    )
    if (!pass) return notAdded('Wallet isn’t available right now.')
    track('wallet_pass_added', { kind, wallet: 'google' })
    await openLink(pass)
  }
  if (!google) return null

  return (
    <View style={styles.wallet}>
      <Pressable
        role="button"
        aria-label="Save to Google Wallet"
        aria-busy={busy}
        disabled={busy}
        onPress={() => void run(() => save().catch((error) => notAdded(errorMessage(error))))}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      >
        {busy ? (
          <ActivityIndicator color={colors.white} />
        ) : (
          <Text style={styles.title}>Save to Google Wallet</Text>
        )}
      </Pressable>
      <Text style={styles.caption}>{CAPTION[kind]}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  wallet: { gap: space.xs },
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: colors.black,
  },
  pressed: { opacity: 0.8 },
  title: { ...type.title, color: colors.white },
  caption: { ...type.caption, textAlign: 'center' },
})
