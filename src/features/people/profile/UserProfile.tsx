import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import type { PublicProfile } from '@/core/api/records/people'
import type { Post } from '@/core/api/records/post'
import { Empty } from '@/core/ui/Empty'
import { Heading } from '@/core/ui/Heading'
import { List } from '@/core/ui/List'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { colors, space } from '@/core/ui/theme'
import { openNamed } from '@/entities/person/openHandle'
import { profileQuery } from '@/entities/person/queries'
import { PostCard } from '@/entities/post/PostCard'
import { RolePill } from '@/entities/team/RolePill'

import { Chips } from '../Chips'
import { PersonCard } from './PersonCard'

/** Somebody as everybody else sees them. */
export function UserProfile() {
  const { handle } = useLocalSearchParams<{ handle: string }>()
  const profile = useQuery(profileQuery(handle))
  return (
    <LoadState query={profile}>
      {(person) => (
        <>
          <Stack.Screen options={{ title: person.handle ? `@${person.handle}` : person.name }} />
          <List
            data={person.posts.items}
            keyExtractor={keyOf}
            renderItem={renderPost}
            onRefresh={profile.refetch}
            style={styles.page}
            ListHeaderComponent={
              <View style={styles.head}>
                <RefreshFailed query={profile} />
                <PersonCard person={person} />
                <Chips
                  title="Teams"
                  chips={person.teams.map(({ id, name, role }) => ({
                    id,
                    name,
                    after: <RolePill role={role} />,
                    onPress: () => openNamed({ kind: 'team', id }),
                  }))}
                />
                <Heading>Posts</Heading>
              </View>
            }
            ListEmptyComponent={<Empty {...whyNoPosts(person)} />}
          />
        </>
      )}
    </LoadState>
  )
}

function whyNoPosts({ name, isMe, relation }: PublicProfile) {
  if (relation === 'block') {
    return {
      title: 'Posts are hidden',
      body: `You’ll see what ${name} posts once you unblock them.`,
    }
  }
  const body = isMe
    ? 'Share a result or a highlight from the Wall tab.'
    : `${name} hasn’t posted yet.`
  return { title: 'No posts yet', body }
}

const keyOf = ({ id }: Post) => id
const renderPost = ({ item }: { item: Post }) => <PostCard post={item} />

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  head: { gap: space.lg, padding: space.lg, paddingBottom: space.sm },
})
