import { StyleSheet, Text, View } from 'react-native'

import type { Followed } from '@/core/api/records/people'
import { isSure } from '@/core/ui/dialog'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { Avatar } from '@/entities/person/Avatar'
import { FollowButton } from '@/entities/person/FollowButton'
import { openNamed } from '@/entities/person/openHandle'

const KIND = { user: '', team: '  ·  Team', company: '  ·  Company' } as const

type FollowedRowProps = {
  item: Followed
  /** Ends that they follow the person. */ onRemove?: () => void
}

/** Somebody, a team or a company in a list of follows. */
export function FollowedRow({ item, onRemove }: FollowedRowProps) {
  const { kind, id, name, handle, avatar, bio, iFollow, followsMe, isMe } = item
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        aria-label={`Open ${name}`}
        onPress={() => {
          if (kind === 'team' || handle) openNamed(item)
        }}
        style={({ pressed }) => [styles.who, pressed && styles.pressed]}
      >
        {kind === 'company' ? (
          <CompanyBadge name={name} size={46} />
        ) : (
          <Avatar id={id} name={name} uri={kind === 'user' ? avatar : null} size={46} />
        )}
        <View style={styles.texts}>
          <Text numberOfLines={1} style={type.title}>
            {name}
            <Text style={type.caption}>{KIND[kind]}</Text>
          </Text>
          {handle ? <Text numberOfLines={1} style={type.caption}>{`@${handle}`}</Text> : null}
          {bio && kind !== 'team' ? (
            <Text numberOfLines={1} style={type.caption}>
              {bio}
            </Text>
          ) : null}
        </View>
      </Pressable>
      {isMe ? null : (
        <FollowButton
          kind={kind}
          id={id}
          name={name}
          following={iFollow}
          back={followsMe}
          mayEnd={() =>
            isSure({
              title: `Unfollow ${name}?`,
              message: 'Their posts leave your Following feed.',
              yes: 'Unfollow',
            })
          }
          style={styles.follow}
        />
      )}
      {onRemove ? (
        <Pressable
          role="button"
          aria-label={`Remove ${name} from your followers`}
          hitSlop={space.sm}
          onPress={onRemove}
        >
          <Text style={type.note}>Remove</Text>
        </Pressable>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingRight: space.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  who: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 68,
    paddingLeft: space.lg,
    paddingVertical: space.sm,
  },
  pressed: { backgroundColor: colors.page },
  texts: { flex: 1 },
  follow: { minHeight: 40, paddingHorizontal: space.md },
})
