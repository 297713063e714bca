import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { FollowList, PublicProfile } from '@/core/api/records/people'
import { monthText } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { ask } from '@/core/ui/dialog'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { bandColor, colors, font, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { FollowButton } from '@/entities/person/FollowButton'
import { HeroStat } from '@/entities/person/HeroStat'
import { openNamed } from '@/entities/person/openHandle'
import { mutedText, setRelation } from '@/entities/person/setRelation'
import { VerifiedBadge } from '@/entities/person/VerifiedBadge'

import { DarkCard, darkCard, Fact } from '../DarkCard'

type PersonCardProps = { person: PublicProfile }

/** Who somebody is, how they stand with ZUVO, and what can be done about them. */
export function PersonCard({ person }: PersonCardProps) {
  const { id, name, handle, avatar, verified, band, bandKey, memberSince, bio } = person
  // The best band is as dark as the card.
  const ring = (bandKey !== 'elite' && bandColor[bandKey ?? '']) || colors.lime
  return (
    <DarkCard>
      <View style={[styles.ring, { borderColor: ring }]}>
        <Avatar id={id} name={name} uri={avatar} size={80} />
      </View>
      <View style={styles.names}>
        <View style={darkCard.line}>
          <Text numberOfLines={2} style={darkCard.name}>
            {name}
          </Text>
          {verified ? <VerifiedBadge size={20} /> : null}
        </View>
        {handle ? <Text style={[darkCard.handle, styles.centred]}>{`@${handle}`}</Text> : null}
      </View>
      <Work work={person.work} />
      <View style={darkCard.facts}>
        {verified ? <Fact accent icon="shield" text="ID verified" /> : null}
        <Fact dot={ring} text={band} />
        {memberSince ? <Fact text={`Joined ${monthText(memberSince)}`} /> : null}
      </View>
      {bio ? <Text style={darkCard.bio}>{bio}</Text> : null}
      <Stats person={person} />
      <Actions person={person} />
      {person.relation ? (
        <Text style={[darkCard.handle, styles.centred]}>
          {person.relation === 'block'
            ? `You blocked ${name}. You won’t see each other on ZUVO.`
            : mutedText(name)}
        </Text>
      ) : null}
    </DarkCard>
  )
}

function Work({ work }: Pick<PublicProfile, 'work'>) {
  if (!work) return null
  const { title, company } = work
  return (
    <Pressable
      role="link"
      aria-label={`${title ? `${title} at` : 'Works at'} ${company.name}, confirmed by ZUVO`}
      disabled={!company.handle}
      hitSlop={space.md}
      onPress={() => openNamed({ kind: 'company', handle: company.handle })}
      style={darkCard.line}
    >
      <Icon name="building" size={16} color={colors.softWhite} />
      <Text style={styles.work}>
        {title ? `${title} · ` : 'Works at '}
        <Text style={styles.company}>{company.name}</Text>
      </Text>
      <VerifiedBadge kind="company" size={13} />
    </Pressable>
  )
}

function Stats({ person }: PersonCardProps) {
  const { handle, relation, postCount, posts, followers, following, friends } = person
  const open = (list: FollowList) =>
    handle && (() => router.push({ pathname: '/follows', params: { handle, list } }))
  return (
    <View style={darkCard.stats}>
      {/* Theirs are hidden, not none. */}
      {relation === 'block' ? null : (
        <HeroStat value={postCount ?? posts.items.length} label="Posts" />
      )}
      <HeroStat value={followers} label="Followers" onPress={open('followers') || undefined} />
      <HeroStat value={following} label="Following" onPress={open('following') || undefined} />
      {friends === undefined ? null : (
        <HeroStat value={friends} label="Friends" onPress={open('friends') || undefined} />
      )}
    </View>
  )
}

function Actions({ person }: PersonCardProps) {
  const client = useQueryClient()
  const { id, name, handle, isMe, iFollow, relation } = person
  const set = (to: 'mute' | 'block', on: boolean) =>
    handle ? setRelation(client, { handle, name, relation: to, on }) : undefined

  const more = async () => {
    const isMuted = relation === 'mute'
    const isBlocked = relation === 'block'
    const answer = await ask({
      title: name,
      buttons: [
        ...(isBlocked ? [] : [{ key: 'mute', label: isMuted ? 'Unmute' : 'Mute' } as const]),
        isBlocked
          ? { key: 'block', label: 'Unblock' }
          : { key: 'block', label: 'Block', style: 'destructive' },
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
      ],
    })
    if (answer === 'mute') await set('mute', !isMuted)
    if (answer === 'block') await set('block', !isBlocked)
  }
  if (isMe) {
    return (
      <View style={darkCard.actions}>
        <Button
          variant="accent"
          title="Edit profile"
          style={darkCard.action}
          onPress={() => router.push('/handle')}
        />
        <Button
          variant="onDark"
          title="👁"
          aria-label="Who viewed your profile"
          style={styles.more}
          onPress={() => router.push('/profile-views')}
        />
      </View>
    )
  }
  return (
    <View style={darkCard.actions}>
      {relation === 'block' ? (
        <Button
          variant="accent"
          title="Unblock"
          style={darkCard.action}
          onPress={() => void set('block', false)}
        />
      ) : (
        <FollowButton
          onDark
          kind="user"
          id={id}
          following={iFollow}
          style={darkCard.action}
          onDone={({ following, followers }) =>
            // Also where an earlier handle has led to them.
            client.setQueriesData<PublicProfile>({ queryKey: ['wall', 'user'] }, (known) =>
              known?.id === id ? { ...known, iFollow: following, followers } : known,
            )
          }
        />
      )}
      <Button
        variant="onDark"
        title="⋯"
        aria-label={`More: mute or block ${name}`}
        style={styles.more}
        onPress={() => void more()}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  ring: { padding: 3, borderWidth: 2, borderRadius: 45 },
  names: { alignItems: 'center', maxWidth: '100%' },
  centred: { textAlign: 'center' },
  work: { ...type.bodyS, flexShrink: 1, color: colors.white },
  company: { fontFamily: font.bold },
  more: { minHeight: 44, width: 56, paddingHorizontal: 0 },
})
