import { StyleSheet, Text, View } from 'react-native'

import type { MyPickups } from '@/core/api/records/pickup'
import { Heading } from '@/core/ui/Heading'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'
import { PickupCard } from '@/entities/pickup/PickupCard'

import type { ListOf } from '../queries'

/** What somebody has posted, with how many wait for an answer, and what they have asked for. */
export const Mine = ({ query }: { query: ListOf<MyPickups> }) => (
  <LoadState query={query}>
    {({ posts, applications }) => (
      <>
        <RefreshFailed query={query} />
        <View style={styles.list}>
          <Heading>Your posts</Heading>
          {posts.map((post) => (
            <PickupCard key={post.id} p={post} showRequests />
          ))}
          {posts.length === 0 ? <Text style={type.bodyS}>You haven’t posted yet.</Text> : null}
        </View>
        <View style={styles.list}>
          <Heading>Your requests & invites</Heading>
          {applications.map(({ id, status, post }) => (
            <PickupCard key={id} p={{ ...post, myApplication: status }} />
          ))}
          {applications.length === 0 ? (
            <Text style={type.bodyS}>
              Ask to join a game or invite a player — you’ll follow it here.
            </Text>
          ) : null}
        </View>
      </>
    )}
  </LoadState>
)

const styles = StyleSheet.create({ list: { gap: space.md } })
