import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { Post } from '@/core/api/records/post'
import type { PublicProfile } from '@/core/api/records/people'
import { errorMessage } from '@/core/api/errorMessage'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { List } from '@/core/ui/List'
import { LoadState } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { openNamed } from '@/entities/person/openHandle'
import { profileQuery } from '@/entities/person/queries'
import { PostCard } from '@/entities/post/PostCard'
import { RolePill } from '@/entities/team/RolePill'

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
                <ErrorText>{profile.error && errorMessage(profile.error)}</ErrorText>
                <PersonCard person={person} />
                <Teams teams={person.teams} />
                <Heading>Posts</Heading>
              </View>
            }
            ListEmptyComponent={
              <Empty
                title="No posts yet"
                body={
                  person.isMe
                    ? 'Share a result or a highlight from the Wall tab.'
                    : `${person.name} hasn’t posted yet.`
                }
              />
            }
          />
        </>
      )}
    </LoadState>
  )
}

const keyOf = ({ id }: Post) => id
const renderPost = ({ item }: { item: Post }) => <PostCard post={item} />

function Teams({ teams }: Pick<PublicProfile, 'teams'>) {
  if (teams.length === 0) return null
  return (
    <View style={styles.teams}>
      <Heading>Teams</Heading>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.chips}
      >
        {teams.map(({ id, name, role }) => (
          <Pressable
            key={id}
            role="button"
            onPress={() => openNamed({ kind: 'team', id })}
            style={({ pressed }) => [styles.chip, pressed && styles.pressed]}
          >
            <Avatar id={id} name={name} size={32} />
            <Text numberOfLines={1} style={type.title}>
              {name}
            </Text>
            {/* A pill stands at the top of its line by itself. */}
            <View>
              <RolePill role={role} />
            </View>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  head: { gap: space.lg, padding: space.lg, paddingBottom: space.sm },
  teams: { gap: space.sm },
  chips: { gap: space.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    minHeight: 48,
    maxWidth: 280,
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
  },
  pressed: { backgroundColor: colors.page },
})
