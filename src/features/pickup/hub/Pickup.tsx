import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { refresh } from '@/core/cache/refresh'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { TabRow } from '@/core/ui/TabRow'
import { colors, space } from '@/core/ui/theme'
import { myTeamsQuery } from '@/entities/team/queries'

import { managedTeams } from '../post/pickupForm'
import { freeAgentsQuery, myPickupsQuery, openPickupsQuery } from '../queries'
import { Games } from './Games'
import { Mine } from './Mine'
import { Players } from './Players'
import { startPost } from './startPost'

const TABS = ['games', 'players', 'mine'] as const
type Tab = (typeof TABS)[number]

/** Teams that need players, players who need a team, and what somebody has asked for themselves. */
export function Pickup() {
  const params = useLocalSearchParams<{ tab?: string }>()
  const client = useQueryClient()
  const [tab, setTab] = useState<Tab>(TABS.find((key) => key === params.tab) ?? 'games')
  const games = useQuery(openPickupsQuery('team_seeking_players'))
  const players = useQuery(openPickupsQuery('player_seeking_team'))
  const agents = useQuery(freeAgentsQuery)
  const mine = useQuery(myPickupsQuery)
  const managed = managedTeams(useQuery(myTeamsQuery).data)
  useReloadOnFocus(games, players, agents, mine)

  const waiting = (mine.data?.posts ?? [])
    .filter(({ status }) => status === 'active')
    .reduce((sum, { pendingApplications }) => sum + pendingApplications, 0)
  const looking = (players.data?.length ?? 0) + (agents.data?.length ?? 0)
  return (
    <BarPage>
      <View style={styles.tabs}>
        <TabRow
          tabs={[
            { key: 'games', label: 'Games', count: games.data?.length },
            { key: 'players', label: 'Players', count: looking },
            { key: 'mine', label: 'Mine', count: waiting, waits: true },
          ]}
          selected={tab}
          onSelect={setTab}
        />
      </View>
      <BarContent key={tab} onRefresh={() => refresh(client, 'pickup')}>
        {tab === 'games' ? <Games query={games} /> : null}
        {tab === 'players' ? <Players posts={players} agents={agents} managed={managed} /> : null}
        {tab === 'mine' ? <Mine query={mine} /> : null}
      </BarContent>
      <BottomBar>
        <View style={styles.row}>
          {managed.length > 0 ? (
            <Button
              title="⚽ Need players"
              style={styles.button}
              onPress={() => startPost('team_seeking_players')}
            />
          ) : null}
          <Button
            title="🙋 I want a game"
            variant={managed.length > 0 ? 'secondary' : 'primary'}
            style={styles.button}
            onPress={() => startPost('player_seeking_team')}
          />
        </View>
      </BottomBar>
    </BarPage>
  )
}

const styles = StyleSheet.create({
  tabs: { paddingHorizontal: space.lg, paddingTop: space.md, backgroundColor: colors.page },
  row: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1, paddingHorizontal: space.sm },
})
