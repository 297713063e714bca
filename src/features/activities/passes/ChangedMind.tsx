import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { Adventure, OwnPack } from '@/core/api/records/activity'
import { shortHours } from '@/core/format/figures'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { PASS_COOLING_OFF_MS } from '@/rules'

type ChangedMindProps = {
  a: Adventure
  /** "monthly pass" */
  name: string
  /** What ends the time to change one's mind: "date". */
  first: string
  /** Those that the person has now. */
  own: readonly OwnPack[]
  /** What else is good to know before paying. */
  more: string
}

const isNew = ({ paidAt }: OwnPack, now: number) =>
  paidAt != null && now < Date.parse(paidAt) + PASS_COOLING_OFF_MS

/** Until when a pass can be given back: told before it is bought, and for as long as that is true. */
export function ChangedMind({ a, name, first, own, more }: ChangedMindProps) {
  const now = useNow(60_000)
  const canGiveBack = own.some((one) => isNew(one, now))
  if (own.length > 0 && !canGiveBack) return null
  const askZuvo = () =>
    router.push({
      pathname: '/help/new',
      params: {
        topic: 'refunds',
        message: `Please cancel my ${name} for “${a.title}”, and give me the price back.`,
      },
    })
  return (
    <View style={styles.words}>
      <Prose style={type.caption}>
        {`Changed your mind? Cancel within ${shortHours(PASS_COOLING_OFF_MS)} (before your first ${first}) for the price back. ${more}`}
      </Prose>
      {canGiveBack ? <TextLink title="Ask ZUVO to cancel it" onPress={askZuvo} /> : null}
    </View>
  )
}

const styles = StyleSheet.create({ words: { gap: space.sm } })
