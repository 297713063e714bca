import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { PersonConnection } from '@/core/api/records/people'
import { countOf } from '@/core/format'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { FollowButton } from '@/entities/person/FollowButton'
import { openPerson } from '@/entities/person/openHandle'
import { connectionsQuery } from '@/entities/person/queries'
import type { Feed } from '@/entities/post/queries'

const MOST = 6

/** What a feed says while it has nothing to show. */
export const EmptyFeed = ({ tab }: { tab: Feed }) =>
  tab === 'all' ? (
    <Text style={styles.quiet}>
      Quiet so far. Share a result, a highlight or a game you’re organising.
    </Text>
  ) : (
    <View>
      <Text style={styles.quiet}>
        Follow players and teams — tap a name on any post — and their posts show up here.
      </Text>
      <PlayedWith />
    </View>
  )

/** Those whom somebody knows already, to begin with. */
function PlayedWith() {
  const { data } = useQuery(connectionsQuery)
  const people = (data?.people ?? []).flatMap((person) =>
    person.handle ? { ...person, handle: person.handle } : [],
  )
  if (people.length === 0) return null
  return (
    <View style={styles.people}>
      <Heading>People you’ve played with</Heading>
      {people.slice(0, MOST).map((person) => (
        <Known key={person.id} {...person} />
      ))}
    </View>
  )
}

type KnownProps = Pick<PersonConnection, 'id' | 'name' | 'shared'> & { handle: string }

/** Nobody is followed here yet. Who is from now on may have nothing to show, and stays in sight. */
function Known({ id, name, handle, shared }: KnownProps) {
  const [iFollow, setFollow] = useState(false)
  return (
    <View style={styles.person}>
      <Avatar id={id} name={name} />
      <Pressable role="button" onPress={() => openPerson(handle)} style={styles.texts}>
        <Text numberOfLines={1} style={type.title}>
          {name}
        </Text>
        <Text numberOfLines={1} style={type.caption}>
          {`@${handle} · ${countOf(shared, 'thing')} together`}
        </Text>
      </Pressable>
      <FollowButton
        kind="user"
        id={id}
        following={iFollow}
        onDone={({ following }) => setFollow(following)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  quiet: { ...type.bodyS, padding: space.xxl, textAlign: 'center' },
  people: { gap: space.md, paddingHorizontal: space.lg },
  person: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1, minHeight: 48, justifyContent: 'center' },
})
