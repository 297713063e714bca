import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { ErrorText } from '@/core/ui/ErrorText'
import { colors, space } from '@/core/ui/theme'
import { MatchDayBanner } from '@/entities/match/MatchDayBanner'
import { myTeamsQuery } from '@/entities/team/queries'

import { Invites } from './Invites'
import { OwedShares } from './OwedShares'
import { upcomingMatchesQuery } from './queries'
import { QuickActions } from './QuickActions'
import { TeamsStrip } from './TeamsStrip'

/** What a player should act on, above what others say. */
export function HomeTop() {
  const mine = useQuery(myTeamsQuery)
  const upcoming = useQuery(upcomingMatchesQuery)
  useReloadOnFocus(...[mine, upcoming].filter(({ isStale }) => isStale))
  const { data: matches = [] } = upcoming
  const { teams = [], invites = [], requests = [] } = mine.data ?? {}
  return (
    <View style={styles.top}>
      <ErrorText>{mine.error && errorMessage(mine.error)}</ErrorText>
      {matches
        .filter(({ matchDayOpen }) => matchDayOpen)
        .map((match) => (
          <MatchDayBanner key={match.id} m={match} />
        ))}
      <OwedShares />
      <Invites invites={invites} />
      <QuickActions teams={teams} />
      <TeamsStrip teams={teams} requests={requests} />
    </View>
  )
}

const styles = StyleSheet.create({
  top: {
    gap: space.lg,
    padding: space.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
})
