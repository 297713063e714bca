import { router } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { Button } from '@/core/ui/Button'
import { colors, space } from '@/core/ui/theme'

import { wayIn } from './adventure'
import { openJoin, openTicket } from './open'

type WayInBarProps = { a: Adventure; onTicketTypes: () => void }

/** The one button that stays in sight. */
export function WayInBar({ a, onTicketTypes }: WayInBarProps) {
  const way = wayIn(a)
  if (!way) return null
  const go = () => {
    switch (way.to) {
      case 'ticket':
        return openTicket(way.ticketId)
      case 'ticket types':
        return onTicketTypes()
      case 'join':
        return openJoin(a.id, way.dateId)
      case 'contribute':
        return router.push({ pathname: '/event/contribute', params: { adventureId: a.id } })
    }
  }
  return (
    <View style={styles.bar}>
      <Button title={way.title} onPress={go} />
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
})
