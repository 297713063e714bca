import { StyleSheet } from 'react-native'

import type { Followed, FollowResult } from '@/core/api/records/people'
import { isSure } from '@/core/ui/dialog'
import { space } from '@/core/ui/theme'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { Avatar } from '@/entities/person/Avatar'
import { FollowButton } from '@/entities/person/FollowButton'
import { NamedRow } from '@/entities/person/NamedRow'
import { openNamed } from '@/entities/person/openHandle'

import { MessageButton } from '../MessageButton'
import { RemoveButton } from '../RemoveButton'

const KIND = { user: '', team: '  ·  Team', company: '  ·  Company' } as const

type FollowedRowProps = {
  item: Followed
  onFollow: (now: FollowResult) => void
  /** Ends that they follow the person. */
  onRemove?: () => void
}

/** Somebody, a team or a company in a list of follows. */
export function FollowedRow({ item, onFollow, onRemove }: FollowedRowProps) {
  const { kind, id, name, handle, avatar, bio, iFollow, followsMe, isMe } = item
  return (
    <NamedRow
      mark={
        kind === 'company' ? (
          <CompanyBadge name={name} size={46} />
        ) : (
          <Avatar id={id} name={name} uri={kind === 'user' ? avatar : null} size={46} />
        )
      }
      name={name}
      kind={KIND[kind]}
      lines={[handle && `@${handle}`, kind !== 'team' && bio]}
      label={`Open ${name}`}
      onPress={() => {
        if (kind === 'team' || handle) openNamed(item)
      }}
    >
      {kind === 'user' && !isMe && (iFollow || followsMe) ? (
        <MessageButton id={id} name={name} />
      ) : null}
      {isMe ? null : (
        <FollowButton
          kind={kind}
          id={id}
          name={name}
          following={iFollow}
          back={followsMe}
          onDone={onFollow}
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
        <RemoveButton label={`Remove ${name} from your followers`} onPress={onRemove} />
      ) : null}
    </NamedRow>
  )
}

const styles = StyleSheet.create({ follow: { minHeight: 40, paddingHorizontal: space.md } })
