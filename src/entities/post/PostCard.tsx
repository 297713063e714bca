import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Post, PostPhoto } from '@/core/api/records/post'
import { OpeningPicture } from '@/core/photos/OpeningPicture'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { VerifiedBadge } from '@/entities/person/VerifiedBadge'
import { GameAttachment } from '@/entities/pickup/GameAttachment'
import { TeamBadge } from '@/entities/team/TeamBadge'

import { AdventureAttachment } from './AdventureAttachment'
import { HandleAndTime } from './HandleAndTime'
import { ListingAttachment } from './ListingAttachment'
import { PostActions } from './PostActions'
import { usePostMenu } from './PostMenu'
import { PostText } from './PostText'
import { QuoteEmbed } from './QuoteEmbed'
import { shapeOf } from './shapeOf'
import { openPost, openWhoPosted, whoPosted } from './who'

type PostCardProps = {
  post: Post
  /** The page is about this post. */
  large?: boolean
  /** Runs once it was passed on, taken back or deleted here. */
  onChanged?: () => void
}

/**
 * One post on the wall, with all that can be done with it. A repost shows what it passes on. In a list
 * a card goes on to show other posts, so whatever is open in it belongs to one of them.
 */
export function PostCard({ post, ...card }: PostCardProps) {
  const { kind, repostOf, mine, author } = post
  if (kind !== 'repost') {
    return <PostBody p={post} {...card} embed={kind === 'quote' ? repostOf : null} />
  }
  if (!repostOf || repostOf.unavailable) return null
  const banner = `${mine ? 'You' : author.name} reposted`
  const embed = repostOf.kind === 'quote' ? repostOf.repostOf : null
  return <PostBody p={repostOf} {...card} banner={banner} embed={embed} />
}

type PostBodyProps = Omit<PostCardProps, 'post'> & {
  p: Post
  banner?: string
  /** The post that it speaks about. */
  embed: Post | null
}

function PostBody({ p, large = false, onChanged, banner, embed }: PostBodyProps) {
  const menu = usePostMenu({ post: p, onChanged })
  const { name } = whoPosted(p)
  return (
    <Frame id={p.id} large={large}>
      {banner ? (
        <View style={styles.banner}>
          <Icon name="repost" size={14} color={colors.muted} strokeWidth={2} />
          <Text numberOfLines={1} style={styles.bannerText}>
            {banner}
          </Text>
        </View>
      ) : null}
      <View style={styles.main}>
        <Pressable role="button" aria-label={`Open ${name}`} onPress={() => openWhoPosted(p)}>
          {p.team ? (
            <TeamBadge name={name} size={40} />
          ) : (
            <Avatar id={p.author.id} name={name} uri={p.author.avatar} />
          )}
        </Pressable>
        <View style={styles.column}>
          <Head p={p} onMenu={menu.open} />
          {p.replyTo ? (
            <Text style={type.caption}>
              Replying to <Text style={styles.handle}>{`@${p.replyTo.handle}`}</Text>
            </Text>
          ) : null}
          {p.hidden ? (
            <Text style={styles.hidden}>Hidden from others while our team reviews reports.</Text>
          ) : null}
          <PostText text={p.content} large={large} />
          {p.photo ? <Photo p={p} photo={p.photo} large={large} /> : null}
          {p.pickup ? <GameAttachment g={p.pickup} /> : null}
          {p.adventure ? <AdventureAttachment a={p.adventure} /> : null}
          {p.listing ? <ListingAttachment l={p.listing} /> : null}
          {embed ? <QuoteEmbed q={embed} /> : null}
          <PostActions post={p} onChanged={onChanged} />
        </View>
      </View>
      {menu.sheet}
    </Frame>
  )
}

type FrameProps = { id: string; large: boolean; children: ReactNode }

/** Opens the post where it is one of many. */
function Frame({ id, large, children }: FrameProps) {
  if (large) return <View style={styles.card}>{children}</View>
  return (
    // What lies inside is there to be pressed by itself, for screen readers too.
    <Pressable
      accessible={false}
      onPress={() => openPost(id)}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      {children}
    </Pressable>
  )
}

function Head({ p, onMenu }: { p: Post; onMenu: () => void }) {
  const { name, handle } = whoPosted(p)
  return (
    <View style={styles.head}>
      <Text numberOfLines={2} onPress={() => openWhoPosted(p)} style={styles.name}>
        {name}
      </Text>
      {p.team ? <VerifiedBadge kind="team" /> : p.author.verified ? <VerifiedBadge /> : null}
      <HandleAndTime key={p.id} handle={handle} at={p.createdAt} edited={Boolean(p.editedAt)} />
      <Pressable role="button" aria-label="Post options" hitSlop={TO_TOUCH} onPress={onMenu}>
        <Text style={styles.dots}>⋯</Text>
      </Pressable>
    </View>
  )
}

const Photo = ({ p, photo, large }: { p: Post; photo: PostPhoto; large: boolean }) => (
  <OpeningPicture
    path={large ? photo.url : photo.card}
    full={photo.url}
    label="Post photo"
    title={whoPosted(p).name}
    text={p.content || undefined}
    onOpenPost={large ? undefined : () => openPost(p.id)}
    style={[styles.photo, { aspectRatio: shapeOf(photo) }]}
  />
)

const AVATAR = 40
/** Makes 44 points of the dots, each way. */
const TO_TOUCH = { top: 10, bottom: 10, left: 14, right: 14 }

const styles = StyleSheet.create({
  card: {
    padding: space.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.page },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    marginBottom: space.xs,
    marginLeft: AVATAR - 14 + space.md,
  },
  bannerText: { ...type.note, fontFamily: font.semibold, flexShrink: 1 },
  main: { flexDirection: 'row', gap: space.md },
  column: { flex: 1, gap: space.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  name: { ...type.title, fontFamily: font.bold, flexShrink: 1 },
  dots: { ...type.h3, color: colors.muted },
  handle: { color: colors.info },
  hidden: {
    ...type.caption,
    padding: space.sm,
    borderRadius: radius.sm,
    color: colors.amberInk,
    backgroundColor: colors.amberSoft,
  },
  photo: {
    width: '100%',
    marginTop: space.sm,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    borderRadius: radius.md,
    overflow: 'hidden',
  },
})
