import { useInfiniteQuery, useQueryClient } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import { renewPages } from '@/core/cache/renewPages'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { Heading } from '@/core/ui/Heading'
import { PagedList } from '@/core/ui/PagedList'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { postRows } from '@/entities/post/postRows'
import { tagQuery } from '@/entities/post/queries'

/** All that people have posted with one tag. */
export function TagPosts() {
  const { tag: asked } = useLocalSearchParams<{ tag: string }>()
  const client = useQueryClient()
  const query = useInfiniteQuery(tagQuery(asked))
  const [first] = query.data?.pages ?? []
  const tag = first?.tag ?? asked
  return (
    <>
      <Stack.Screen options={{ title: `#${tag}` }} />
      <PagedList
        {...postRows}
        pages={[query]}
        onRefresh={() => renewPages(client, tagQuery(asked))}
        data={query.data?.pages.flatMap(({ posts }) => posts.items)}
        ListHeaderComponent={
          <View style={styles.head}>
            <Heading size="h1" style={type.displayXL}>{`#${tag}`}</Heading>
            {first ? <Prose style={type.bodyS}>{countOf(first.postCount, 'post')}</Prose> : null}
            <Button
              title={`✏️ Post with #${tag}`}
              variant="secondary"
              onPress={() => router.push({ pathname: '/post/new', params: { text: `#${tag} ` } })}
            />
          </View>
        }
        empty={<Empty title="No posts yet" body={`Be the first to post with #${asked}.`} />}
      />
    </>
  )
}

const styles = StyleSheet.create({
  head: { gap: space.md, padding: space.lg },
})
