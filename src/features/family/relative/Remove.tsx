import { useQueryClient } from '@tanstack/react-query'
import { View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { FamilyMembership } from '@/core/api/records/family'
import { readAgain } from '@/core/cache/readAgain'
import { possessive } from '@/core/format/names'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'

import { familyQuery } from '../queries'
import { nameOf } from '../words'

const doubtAbout = (member: FamilyMembership) =>
  member.kind === 'teen'
    ? {
        title: `Close ${possessive(nameOf(member))} account?`,
        message: 'They won’t be able to sign in any more. Bookings already paid stay as they are.',
        yes: 'Close account',
      }
    : {
        title: `Remove ${nameOf(member)}?`,
        message: 'You’ll stop paying for their bookings. Bookings already paid stay as they are.',
        yes: 'Remove',
      }

type RemoveProps = { member: FamilyMembership; onSure: () => void }

/** Stops paying for somebody for good. A teen’s account ends with that. */
export function Remove({ member, onSure }: RemoveProps) {
  const { id, kind } = member
  const client = useQueryClient()
  const { change, busy, error } = useChange('family')
  const whenInFront = useWhenInFront()
  const sendOnce = useSendOnce()
  const remove = async () => {
    if (!(await isSure(doubtAbout(member)))) return
    onSure()
    await change(
      () =>
        sendOnce({
          what: id,
          send: () => api<null>('DELETE', at`/family/members/${id}`),
          find: async () =>
            (await readAgain(client, familyQuery)).members.every((one) => one.id !== id),
        }),
      () => whenInFront(() => safeBack('/family')),
    )
  }
  return (
    <View>
      <ErrorText>{error}</ErrorText>
      <Button
        title={kind === 'teen' ? 'Close their account' : 'Remove'}
        variant="destructive"
        loading={busy}
        onPress={() => void remove()}
      />
    </View>
  )
}
