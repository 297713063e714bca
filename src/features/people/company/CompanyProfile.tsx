import { infiniteQueryOptions, useInfiniteQuery, useQueryClient } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at, needReply } from '@/core/api/client'
import type { CompanyPage } from '@/core/api/records/people'
import type { Post } from '@/core/api/records/post'
import { renewPages } from '@/core/cache/renewPages'
import { isWebPage, openTypedLink } from '@/core/device/links'
import { monthText } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { Heading } from '@/core/ui/Heading'
import { Icon } from '@/core/ui/Icon'
import { LoadState } from '@/core/ui/LoadState'
import { PagedList } from '@/core/ui/PagedList'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { FollowButton } from '@/entities/person/FollowButton'
import { HeroStat } from '@/entities/person/HeroStat'
import { openPerson } from '@/entities/person/openHandle'
import { VerifiedBadge } from '@/entities/person/VerifiedBadge'
import { PostCard } from '@/entities/post/PostCard'
import { websiteLabel } from '@/rules'

import { Chips } from '../Chips'
import { DarkCard, darkCard, Fact } from '../DarkCard'

const companyPageQuery = (handle: string) =>
  infiniteQueryOptions({
    queryKey: ['wall', 'company', handle],
    queryFn: ({ pageParam }) =>
      needReply(api<CompanyPage>('GET', at`/wall/companies/${handle}${{ before: pageParam }}`)),
    initialPageParam: null as string | null,
    getNextPageParam: ({ posts }) => posts?.nextBefore ?? null,
  })

/** A company as everybody sees it, with all that is said about it. */
export function CompanyProfile() {
  const { handle } = useLocalSearchParams<{ handle: string }>()
  const client = useQueryClient()
  const page = useInfiniteQuery(companyPageQuery(handle))
  const [first] = page.data?.pages ?? []
  if (!first) return <LoadState query={page} />
  return (
    <>
      <Stack.Screen options={{ title: `@${first.company.handle}` }} />
      <PagedList
        pages={[page]}
        onRefresh={() => renewPages(client, companyPageQuery(handle))}
        data={page.data?.pages.flatMap(({ posts }) => posts?.items ?? [])}
        keyExtractor={keyOf}
        renderItem={renderPost}
        style={styles.page}
        empty={
          <Empty
            title="No shout-outs yet"
            body={`Be the first — mention @${first.company.handle} in a post.`}
          />
        }
        ListHeaderComponent={
          <View style={styles.head}>
            <CompanyCard page={first} />
            <Chips
              title="People"
              chips={(first.people ?? []).map(({ handle: theirs, title, ...person }) => ({
                ...person,
                text: title,
                onPress: () => openPerson(theirs),
              }))}
            />
            <Heading>Shout-outs</Heading>
          </View>
        }
      />
    </>
  )
}

const keyOf = ({ id }: Post) => id
const renderPost = ({ item }: { item: Post }) => <PostCard post={item} />

function CompanyCard({ page }: { page: CompanyPage }) {
  const client = useQueryClient()
  const { company, shoutouts = 0, followers, iFollow, canEdit } = page
  const { id, name, handle, bio, website, since } = company
  const { queryKey } = companyPageQuery(handle)
  return (
    <DarkCard>
      <View style={styles.badge}>
        <CompanyBadge name={name} size={76} />
      </View>
      <View>
        <View style={darkCard.line}>
          <Text numberOfLines={2} style={darkCard.name}>
            {name}
          </Text>
          <VerifiedBadge kind="company" size={20} />
        </View>
        <Prose style={[darkCard.handle, styles.centred]}>{`@${handle}`}</Prose>
      </View>
      <View style={darkCard.facts}>
        <Fact accent icon="shield" text="Checked by ZUVO" />
        <Fact text={`On ZUVO since ${monthText(since)}`} />
      </View>
      {bio ? <Text style={darkCard.bio}>{bio}</Text> : null}
      {website && isWebPage(website) ? (
        <Pressable
          role="link"
          aria-label={`Website: ${websiteLabel(website)}`}
          hitSlop={space.md}
          onPress={() => void openTypedLink(website).catch(() => {})}
          style={darkCard.line}
        >
          <Icon name="globe" size={16} color={colors.lime} />
          <Text numberOfLines={1} style={styles.website}>
            {websiteLabel(website)}
          </Text>
        </Pressable>
      ) : null}
      <View style={darkCard.stats}>
        <HeroStat value={shoutouts} label={shoutouts === 1 ? 'Shout-out' : 'Shout-outs'} />
        <HeroStat value={followers} label={followers === 1 ? 'Follower' : 'Followers'} />
      </View>
      <View style={darkCard.actions}>
        <FollowButton
          onDark
          kind="company"
          id={id}
          following={iFollow}
          style={darkCard.action}
          onDone={(now) =>
            client.setQueryData(
              queryKey,
              (known) =>
                known && {
                  ...known,
                  pages: known.pages.map((one, nth) =>
                    nth === 0 ? { ...one, iFollow: now.following, followers: now.followers } : one,
                  ),
                },
            )
          }
        />
        <Button
          variant="onDark"
          title="📣 Shout out"
          style={darkCard.action}
          onPress={() =>
            router.push({ pathname: '/post/new', params: { text: `Big up @${handle} ` } })
          }
        />
      </View>
      {canEdit ? (
        <Pressable
          role="button"
          hitSlop={space.md}
          onPress={() => router.push({ pathname: '/company/[id]', params: { id, tab: 'profile' } })}
        >
          <Text style={styles.edit}>Edit company profile</Text>
        </Pressable>
      ) : null}
    </DarkCard>
  )
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.white },
  head: { gap: space.lg, padding: space.lg, paddingBottom: space.sm },
  /** As dark as the card. */
  badge: { borderWidth: 2, borderColor: colors.lime, borderRadius: 20 },
  centred: { textAlign: 'center' },
  website: { ...type.label, flexShrink: 1, color: colors.lime },
  edit: { ...type.caption, textDecorationLine: 'underline', color: colors.softWhite },
})
