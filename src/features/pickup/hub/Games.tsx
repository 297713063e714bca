import { StyleSheet, Text, View } from 'react-native'

import type { PickupPost } from '@/core/api/records/pickup'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'
import { PickupCard } from '@/entities/pickup/PickupCard'

import type { ListOf } from '../queries'
import { startPost } from './startPost'
import { TeamDiscover } from './TeamDiscover'

/** Games to join, and teams that take somebody in for longer. */
export const Games = ({ query }: { query: ListOf<PickupPost[]> }) => (
  <>
    <Text style={type.bodyS}>
      Teams near you that need players. Ask to join — the captain accepts and you’re in the squad
      for the game.
    </Text>
    <LoadState
      query={query}
      empty={
        <Card style={styles.card}>
          <Heading>No games need players right now</Heading>
          <Text style={type.bodyS}>Post yourself as available and captains will invite you.</Text>
          <Button
            variant="secondary"
            title="🙋 I’m looking for a game"
            onPress={() => startPost('player_seeking_team')}
          />
        </Card>
      }
    >
      {(games) => (
        <>
          <RefreshFailed query={query} />
          {games.map((game) => (
            <PickupCard key={game.id} p={game} />
          ))}
        </>
      )}
    </LoadState>
    <View style={styles.teams}>
      <Heading>Or join a team</Heading>
      <TeamDiscover />
    </View>
  </>
)

const styles = StyleSheet.create({
  card: { gap: space.md },
  teams: { gap: space.md, marginTop: space.sm },
})
