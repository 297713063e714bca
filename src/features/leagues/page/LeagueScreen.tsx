import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { League } from '@/core/api/records/league'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { longTitle } from '@/core/nav/longTitle'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'

import { lastDayToEnter, scheduleText, titleOf } from '../looks'
import { leagueQuery } from '../queries'
import { MyLeagueTeams } from './entry/MyLeagueTeams'
import { CancelLeague } from './organiser/CancelLeague'
import { OrganiserPanel } from './organiser/OrganiserPanel'
import { PrizeCard } from './PrizeCard'
import { SeasonView } from './season/SeasonView'
import { TeamsCard } from './TeamsCard'

/** One season of a league: first who enters it, then how it goes. */
export function LeagueScreen() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const query = useQuery(leagueQuery(id))
  useReloadOnFocus(query)
  return (
    <>
      <Stack.Screen options={longTitle(query.data?.name ?? 'League')} />
      <Screen edges={['bottom']} background={colors.page} onRefresh={query.refetch}>
        <LoadState query={query}>
          {(league) => (
            <View style={styles.parts}>
              <Head league={league} />
              <PrizeCard league={league} />
              {league.status === 'registration' ? (
                <Registration league={league} />
              ) : (
                <SeasonView league={league} />
              )}
            </View>
          )}
        </LoadState>
      </Screen>
    </>
  )
}

function stageOf(league: League) {
  const { status, teams, maxTeams, seasonStart, registrationDeadline } = league
  if (status === 'registration') {
    return `${teams.length}/${maxTeams} teams · register by ${lastDayToEnter(registrationDeadline)} · starts ${formatDate(seasonStart)}`
  }
  if (status === 'completed') return 'Season finished'
  return status === 'cancelled' ? 'Cancelled' : 'Season in progress'
}

const Head = ({ league }: { league: League }) => (
  <View style={styles.head}>
    <Heading size="h1">{titleOf(league)}</Heading>
    <Prose style={type.bodyS}>
      {joined(league.seasonName, league.format, scheduleText(league), `@${league.handle}`)}
    </Prose>
    <Prose style={type.label}>{stageOf(league)}</Prose>
  </View>
)

const Registration = ({ league }: { league: League }) => (
  <>
    <MyLeagueTeams league={league} />
    <OrganiserPanel league={league} />
    <TeamsCard league={league} />
    {league.isOrganiser ? <CancelLeague league={league} /> : null}
  </>
)

const styles = StyleSheet.create({
  parts: { gap: space.lg },
  head: { gap: space.xs },
})
