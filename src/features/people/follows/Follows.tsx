import {
  infiniteQueryOptions,
  useInfiniteQuery,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { api, at, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Followed, FollowList, FollowPage, PublicProfile } from '@/core/api/records/people'
import { refresh } from '@/core/cache/refresh'
import { renewPages } from '@/core/cache/renewPages'
import { countOf } from '@/core/format/figures'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { isSure, tell } from '@/core/ui/dialog'
import { Empty } from '@/core/ui/Empty'
import { PagedList } from '@/core/ui/PagedList'
import { SearchField } from '@/core/ui/SearchField'
import { TabRow } from '@/core/ui/TabRow'
import { colors, space } from '@/core/ui/theme'
import { useRested } from '@/core/ui/useRested'
import { useSayChanges } from '@/core/ui/useSay'
import { profileQuery } from '@/entities/person/queries'

import { FollowedRow } from './FollowedRow'

const LISTS = ['followers', 'following', 'friends'] as const
const LABEL = { followers: 'Followers', following: 'Following', friends: 'Friends' } as const

const followsQuery = (handle: string, list: FollowList, text: string) =>
  infiniteQueryOptions({
    queryKey: ['wall', 'follows', handle, list, text],
    queryFn: ({ pageParam }) =>
      needReply(
        api<FollowPage>(
          'GET',
          at`/wall/users/${handle}/follows${{ list, q: text, before: pageParam }}`,
        ),
      ),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextBefore }) => nextBefore ?? null,
  })

/** Who follows somebody, whom they follow, and with whom it is mutual. */
export function Follows() {
  const { handle, list: asked } = useLocalSearchParams<{ handle: string; list?: string }>()
  const client = useQueryClient()
  const [list, setList] = useState<FollowList>(LISTS.find((one) => one === asked) ?? 'followers')
  const [typed, setTyped] = useState('')
  const text = useRested(typed.trim())
  // Their page has just been read, and tells how many there are.
  const { data: profile } = useQuery({ ...profileQuery(handle), enabled: false })
  const query = followsQuery(handle, list, text)
  const page = useInfiniteQuery(query)
  useReloadOnFocus(page)
  const first = page.data?.pages[0]
  const found = first && countOf(first.items.length, 'result')
  useSayChanges(text && found ? (first.nextBefore ? `More than ${found}` : found) : undefined)
  const isOwn = profile?.isMe ?? false

  const changeRows = (change: (rows: Followed[]) => Followed[]) =>
    client.setQueryData(
      query.queryKey,
      (known) =>
        known && {
          ...known,
          pages: known.pages.map((one) => ({ ...one, items: change(one.items) })),
        },
    )
  const showFollow = (id: string, iFollow: boolean) =>
    changeRows((rows) => rows.map((row) => (row.id === id ? { ...row, iFollow } : row)))

  const remove = async ({ id, name }: Followed) => {
    const sure = await isSure({
      title: 'Remove follower?',
      message: `${name} won’t be told. They can follow you again.`,
      yes: 'Remove',
    })
    if (!sure) return
    changeRows((rows) => rows.filter((row) => row.id !== id))
    try {
      await api('DELETE', at`/wall/followers/${id}`)
    } catch (failure) {
      void refresh(client, 'person')
      return tell('Couldn’t remove', errorMessage(failure))
    }
    await refresh(client, 'person')
  }
  return (
    <View style={styles.page}>
      <Stack.Screen options={{ title: profile?.handle ? `@${profile.handle}` : 'Followers' }} />
      <View style={styles.top}>
        <TabRow
          tabs={LISTS.map((key) => ({
            key,
            label: `${profile?.[key] ?? ''} ${LABEL[key]}`.trim(),
          }))}
          selected={list}
          onSelect={setList}
        />
        <SearchField
          aria-label={`Search ${list}`}
          placeholder="Search"
          autoCapitalize="none"
          value={typed}
          onChangeText={setTyped}
        />
      </View>
      <PagedList
        key={list}
        pages={[page]}
        onRefresh={() => renewPages(client, query)}
        data={page.data?.pages.flatMap(({ items }) => items)}
        keyExtractor={({ kind, id }) => `${kind}:${id}`}
        renderItem={({ item }) => (
          <FollowedRow
            item={item}
            onFollow={(now) => showFollow(item.id, now.following)}
            onRemove={isOwn && list === 'followers' ? () => void remove(item) : undefined}
          />
        )}
        empty={<Nobody list={list} text={text} profile={profile} />}
      />
    </View>
  )
}

const NOBODY = {
  followers: {
    title: 'No followers yet',
    own: 'When people follow you, they show up here.',
    theirs: 'Be the first to follow.',
  },
  following: {
    title: 'Not following anyone yet',
    own: 'Follow players and teams from the Wall to see their posts.',
    theirs: 'They haven’t followed anyone yet.',
  },
  friends: {
    title: 'No friends yet',
    own: 'Friends are people you follow who follow you back. Follow back your followers to add them.',
    theirs: 'Nobody here follows each other yet.',
  },
} as const

type NobodyProps = { list: FollowList; text: string; profile?: PublicProfile }

function Nobody({ list, text, profile }: NobodyProps) {
  if (text) return <Empty title="No matches" body={`Nobody here matches “${text}”.`} />
  const { title, own, theirs } = NOBODY[list]
  return <Empty title={title} body={profile?.isMe ? own : theirs} />
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  top: { gap: space.sm, padding: space.lg, paddingBottom: space.sm },
})
