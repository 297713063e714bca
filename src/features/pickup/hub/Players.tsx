import { router } from 'expo-router'
import { Text } from 'react-native'

import type { FreeAgent, PickupPost } from '@/core/api/records/pickup'
import type { MyTeam } from '@/core/api/records/team'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'
import { PickupCard } from '@/entities/pickup/PickupCard'

import type { ListOf } from '../queries'
import { Agent } from './Agent'
import { startPost } from './startPost'

type PlayersProps = {
  posts: ListOf<PickupPost[]>
  agents: ListOf<FreeAgent[]>
  /** The teams that somebody may invite to. */
  managed: MyTeam[]
}

/** Players who would like to be asked: for a game now, or whenever there is one. */
export function Players({ posts, agents, managed }: PlayersProps) {
  const hasNoPosts = posts.data?.length === 0 && !posts.error
  return (
    <>
      <Text style={type.bodyS}>
        Players looking for a team. Invite one and they join your squad as a guest when they accept.
      </Text>
      <LoadState query={posts} empty={null}>
        {(list) => (
          <>
            <RefreshFailed query={posts} />
            {list.map((post) => (
              <PickupCard key={post.id} p={post} />
            ))}
          </>
        )}
      </LoadState>
      {posts.data || agents.data ? (
        <LoadState
          query={agents}
          empty={hasNoPosts ? <NobodyLooks isManager={managed.length > 0} /> : null}
        >
          {(list) => (
            <>
              <Heading>Free agents</Heading>
              {list.map((agent) => (
                <Agent key={agent.userId} agent={agent} managed={managed} />
              ))}
            </>
          )}
        </LoadState>
      ) : null}
      <Button
        variant="text"
        title="My free-agent profile"
        onPress={() => router.push('/free-agent')}
      />
    </>
  )
}

const NobodyLooks = ({ isManager }: { isManager: boolean }) => (
  <Card style={{ gap: space.md }}>
    <Heading>No players looking right now</Heading>
    <Text style={type.bodyS}>
      Post that your team needs players — it shows here and you can share it on the wall.
    </Text>
    {isManager ? (
      <Button
        variant="secondary"
        title="⚽ My team needs players"
        onPress={() => startPost('team_seeking_players')}
      />
    ) : null}
  </Card>
)
