import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, type } from '@/core/ui/theme'
import { FollowButton } from '@/entities/person/FollowButton'

import { PostCard } from './PostCard'
import { teamWallQuery } from './queries'

const MOST = 5

type TeamWallSectionProps = {
  teamId: string
  /** Whoever looks may speak for the team. */
  canPost: boolean
}

/** What a team has last said, with the way to hear more of it. */
export function TeamWallSection({ teamId, canPost }: TeamWallSectionProps) {
  const client = useQueryClient()
  const query = teamWallQuery(teamId)
  const { data: wall, refetch } = useQuery(query)
  if (!wall) return null
  const { posts, followers, iFollow } = wall
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Heading>Posts</Heading>
          <Prose style={type.caption}>{countOf(followers, 'follower')}</Prose>
        </View>
        {canPost ? (
          <Button variant="secondary" title="✏️ Post" onPress={() => router.push('/post/new')} />
        ) : null}
        <FollowButton
          kind="team"
          id={teamId}
          following={iFollow}
          onDone={(now) =>
            client.setQueryData(query.queryKey, {
              ...wall,
              followers: now.followers,
              iFollow: now.following,
            })
          }
        />
      </View>
      {posts.items.length > 0 ? (
        <View style={styles.posts}>
          {posts.items.slice(0, MOST).map((post) => (
            <PostCard key={post.id} post={post} onChanged={() => void refetch()} />
          ))}
        </View>
      ) : (
        <Text style={type.bodyS}>
          {canPost
            ? 'No posts yet. Post a result or a call for players — followers see it on their wall.'
            : 'No posts yet.'}
        </Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  section: { gap: space.md },
  // With large letters, the buttons have a line of their own.
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  texts: { flexGrow: 1 },
  posts: {
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    overflow: 'hidden',
  },
})
