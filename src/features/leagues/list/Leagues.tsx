import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { QueryList } from '@/core/ui/QueryList'
import { colors, space, type } from '@/core/ui/theme'

import { leaguesQuery } from '../queries'
import { LeagueCard } from './LeagueCard'

/** Seasons to enter a team for, and those of the person's own teams. */
export function Leagues() {
  const [mine, setMine] = useState(false)
  const leagues = useQuery(leaguesQuery(mine))
  useReloadOnFocus(leagues)
  const nothing = mine
    ? 'Your teams aren’t in any leagues yet.'
    : 'No leagues open right now. Organise one!'
  return (
    <QueryList
      query={leagues}
      data={leagues.data}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <LeagueCard league={item} />}
      style={styles.page}
      contentContainerStyle={styles.list}
      ListHeaderComponent={
        <View style={styles.head}>
          <Choices
            values={[false, true]}
            labelOf={(own) => (own ? 'My leagues' : 'Discover')}
            selected={mine}
            onPick={setMine}
          />
          <Button
            variant="secondary"
            title="+ Organise a league"
            onPress={() => router.push('/league/new')}
          />
        </View>
      }
      empty={
        <Card>
          <Text style={type.body}>{nothing}</Text>
        </Card>
      }
    />
  )
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.page },
  list: { padding: space.lg },
  head: { gap: space.lg, marginBottom: space.lg },
})
