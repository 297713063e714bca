import { keepPreviousData, queryOptions, useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { api, needReply } from '@/core/api/client'
import type { TeamDiscoveryItem } from '@/core/api/records/team'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { SearchField } from '@/core/ui/SearchField'
import { space, type } from '@/core/ui/theme'
import { useRested } from '@/core/ui/useRested'
import { useSayChanges } from '@/core/ui/useSay'
import { SPORT_LABEL } from '@/entities/team/sports'
import { TEAM_SPORTS, type TeamSport } from '@/rules'

import { FoundTeam } from './FoundTeam'

const discoverQuery = (sport: TeamSport | null, q: string) =>
  queryOptions({
    queryKey: ['teams-discover', sport, q],
    queryFn: () => {
      const wanted = new URLSearchParams({ ...(sport && { sport }), ...(q && { q }) }).toString()
      return needReply(api<TeamDiscoveryItem[]>('GET', ['/teams/discover', wanted].join('?')))
    },
    // What was found stays until there is something new to show.
    placeholderData: keepPreviousData,
  })

/** Teams to ask for a place in their squad. */
export function TeamDiscover() {
  const [sport, setSport] = useState<TeamSport | null>(null)
  const [text, setText] = useState('')
  const q = useRested(text.trim())
  const found = useQuery(discoverQuery(sport, q))
  const { data: teams, isPlaceholderData } = found
  useSayChanges(q && teams && !isPlaceholderData ? countOf(teams.length, 'team') : undefined)
  return (
    <>
      <Text style={type.bodyS}>
        Teams you can join. Ask — the captain approves and you’re in the squad, team chat and games.
      </Text>
      <SearchField
        aria-label="Search teams"
        placeholder="Search name, @handle or area"
        value={text}
        onChangeText={setText}
      />
      <Choices
        sideways
        values={[null, ...TEAM_SPORTS]}
        labelOf={(key) => (key ? (SPORT_LABEL[key] ?? key) : 'All sports')}
        selected={sport}
        onPick={setSport}
      />
      <LoadState
        query={found}
        empty={
          <Card style={styles.card}>
            <Heading>No teams found</Heading>
            <Text style={type.bodyS}>
              Try another sport or name — or start your own team and invite friends.
            </Text>
            <Button
              variant="secondary"
              title="Create a team"
              onPress={() => router.push('/team/new')}
            />
          </Card>
        }
      >
        {(teams) => teams.map((team) => <FoundTeam key={team.id} team={team} />)}
      </LoadState>
    </>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
