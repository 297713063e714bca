import { StyleSheet, Text, View } from 'react-native'

import type { BookingSession } from '@/core/api/records/booking'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { colors, space, type } from '@/core/ui/theme'
import { PromptSent } from '@/entities/payment/PromptSent'
import { formatKes } from '@/rules'

import { extensionClash, extensionLength } from './sessionState'
import type { Extension } from './useExtension'

type Options = NonNullable<BookingSession['extension_options']>
type ExtensionOffersProps = { options: Options; extension: Extension }

/** More time, each length with its price. Lies on a dark card. */
export function ExtensionOffers({ options, extension }: ExtensionOffersProps) {
  const { buy, sendingMinutes, to, isWaiting } = extension
  const clash = extensionClash(options)

  const offer = async ({ minutes, total_cents }: Options[number]) => {
    const sure = await isSure({
      title: `Add ${extensionLength(minutes)}?`,
      message: `${formatKes(total_cents)} with M-Pesa — prompt to ${to}. Your time is extended as soon as you pay.`,
      yes: 'Pay with M-Pesa',
      harmless: true,
    })
    if (sure) buy(minutes)
  }

  if (isWaiting) return <PromptSent onDark why="to extend" />
  return (
    <View style={styles.offers}>
      {options.map((option) => (
        <Button
          key={option.minutes}
          variant="mpesa"
          title={`+${extensionLength(option.minutes)} · ${formatKes(option.total_cents)}`}
          loading={sendingMinutes === option.minutes}
          disabled={!option.available || sendingMinutes !== null}
          style={styles.offer}
          onPress={() => void offer(option)}
        />
      ))}
      {clash ? <Text style={styles.clash}>{clash}</Text> : null}
    </View>
  )
}

const styles = StyleSheet.create({
  // Two to a row; a single one takes it all.
  offers: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  offer: { flexGrow: 1, flexBasis: '45%', minHeight: 48, paddingHorizontal: space.xs },
  clash: { ...type.bodyS, width: '100%', color: colors.white },
})
