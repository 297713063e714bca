import { StyleSheet, Text, View } from 'react-native'

import { firstNameOf } from '@/core/format/names'
import { useAuth } from '@/core/session/AuthProvider'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { SearchField } from '@/core/ui/SearchField'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { SUPPORT_OPEN_MIN, clockOf } from '@/rules'

import type { HelpSearch } from './useHelpSearch'

type HelpHeadProps = { search: HelpSearch; isOnline: boolean; replyHours: number }

/** Where people say what they need help with, and how soon a person could answer. */
export function HelpHead({ search, isOnline, replyHours }: HelpHeadProps) {
  const { me } = useAuth()
  const firstName = firstNameOf(me?.full_name)
  return (
    <View style={styles.panel}>
      {firstName ? <Text style={styles.greeting}>{`Hi ${firstName}`}</Text> : null}
      <Heading size="h1" style={styles.title}>
        How can we help?
      </Heading>
      <SearchField
        aria-label="Search help"
        placeholder="e.g. refund, M-Pesa, check-in"
        busy={search.isFetching && search.q !== ''}
        value={search.text}
        onChangeText={search.type}
        onSubmitEditing={search.enter}
      />
      <View style={styles.line}>
        <View style={[styles.dot, !isOnline && styles.closed]} />
        <Prose style={styles.online}>
          {isOnline
            ? `We’re online · replies within ${replyHours} hours`
            : `We’re offline · back at ${clockOf(SUPPORT_OPEN_MIN)}, messages answered first`}
        </Prose>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  panel: {
    gap: space.md,
    padding: space.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.forest,
  },
  greeting: { ...type.body, color: colors.softWhite, marginBottom: -space.sm },
  title: { fontFamily: font.display, color: colors.white },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.lime },
  closed: { backgroundColor: colors.warning },
  online: { ...type.caption, flex: 1, color: colors.milk },
})
