import { useQuery, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { showProblem } from '@/core/ui/toast'
import { Avatar } from '@/entities/person/Avatar'
import { openPerson } from '@/entities/person/openHandle'
import { connectionsQuery } from '@/entities/person/queries'
import type { Feed } from '@/entities/post/queries'

const MOST = 6

type FollowedProps = {
  /** Those whom somebody has followed here, since they opened the page. */
  followed: readonly string[]
  onFollowed: (change: (ids: readonly string[]) => readonly string[]) => void
}

/** What a feed says while it has nothing to show. */
export const EmptyFeed = ({ tab, ...follows }: { tab: Feed } & FollowedProps) =>
  tab === 'all' ? (
    <Text style={styles.quiet}>
      Quiet so far. Share a result, a highlight or a game you’re organising.
    </Text>
  ) : (
    <View>
      <Text style={styles.quiet}>
        Follow players and teams — tap a name on any post — and their posts show up here.
      </Text>
      <PlayedWith {...follows} />
    </View>
  )

/** Those whom somebody knows already, to begin with. They stay until all who are wanted are followed. */
function PlayedWith({ followed, onFollowed }: FollowedProps) {
  const client = useQueryClient()
  const { data } = useQuery(connectionsQuery)
  const follow = async (id: string) => {
    onFollowed((ids) => [...ids, id])
    try {
      await api('POST', at`/wall/follow/users/${id}`)
      // The feed has their posts when it is next looked at.
      void client.invalidateQueries({ queryKey: ['wall'], refetchType: 'none' })
    } catch (failure) {
      onFollowed((ids) => ids.filter((one) => one !== id))
      showProblem(errorMessage(failure))
    }
  }
  const people = (data?.people ?? []).flatMap((person) =>
    person.handle ? { ...person, handle: person.handle } : [],
  )
  if (people.length === 0) return null
  return (
    <View style={styles.people}>
      <Heading>People you’ve played with</Heading>
      {people.slice(0, MOST).map(({ id, name, handle, shared }) => {
        const isFollowed = followed.includes(id)
        const title = isFollowed ? 'Following' : 'Follow'
        return (
          <View key={id} style={styles.person}>
            <Avatar id={id} name={name} />
            <Pressable role="button" onPress={() => openPerson(handle)} style={styles.texts}>
              <Text numberOfLines={2} style={type.title}>
                {name}
              </Text>
              <Prose numberOfLines={2} style={type.caption}>
                {`@${handle} · ${countOf(shared, 'thing')} together`}
              </Prose>
            </Pressable>
            <Button
              variant={isFollowed ? 'secondary' : 'primary'}
              title={title}
              aria-label={`${title} ${name}`}
              disabled={isFollowed}
              onPress={() => void follow(id)}
            />
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  quiet: { ...type.bodyS, padding: space.xxl, textAlign: 'center' },
  people: { gap: space.md, paddingHorizontal: space.lg },
  person: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1, minHeight: 48, justifyContent: 'center' },
})
