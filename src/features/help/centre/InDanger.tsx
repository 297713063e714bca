import { StyleSheet, Text, View } from 'react-native'

import { openLink } from '@/core/device/links'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { Icon } from '@/core/ui/Icon'
import { colors, radius, space, type } from '@/core/ui/theme'

async function callPolice() {
  if (await isSure({ title: 'Call 999?', yes: 'Call' })) await openLink('tel:999').catch(() => {})
}

/** Whom to call when help can’t wait for ZUVO. */
export const InDanger = () => (
  <View style={styles.panel}>
    <View style={styles.head}>
      <Icon name="shield" color={colors.error} />
      <Heading style={styles.title}>In danger right now?</Heading>
    </View>
    <Text style={type.body}>
      Call 999 or 112 first. During a booking, Safety help on the booking alerts ZUVO’s team at
      once.
    </Text>
    <Button variant="destructive" title="Call 999" onPress={() => void callPolice()} />
  </View>
)

const styles = StyleSheet.create({
  panel: {
    gap: space.md,
    padding: space.lg,
    borderWidth: 1.5,
    borderColor: colors.error,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { flex: 1 },
})
