import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, needReply } from '@/core/api/client'
import type { MyPickups, PickupPost } from '@/core/api/records/pickup'

import type { NewPickupBody } from './pickupForm'

/** What a post says, as its body has it. Of its game, only the place is told. */
const saidIn = (post: PickupPost) => [
  ...[post.type, post.sport, post.positions, post.whenNeeded],
  ...[post.skillLevel, post.area, post.message],
  ...(post.team
    ? [post.team.id, post.playersNeeded, post.feePerPlayer, post.booking !== null]
    : []),
]
const wantedIn = (body: NewPickupBody) => [
  ...[body.type, body.sport, body.positions, body.when_needed],
  ...[body.skill_level ?? null, body.area ?? null, body.message ?? null],
  ...(body.team_id
    ? [
        body.team_id,
        body.players_needed,
        body.fee_per_player_cents ?? null,
        body.booking_id !== undefined,
      ]
    : []),
]

/** Posts once, whatever becomes of the answers: nobody has two open posts for a sport. */
export function usePost() {
  const { change, busy, error } = useChange('pickup')
  const once = useSendOnce()

  const post = (body: NewPickupBody, after: (id: string) => void) => {
    let id = ''
    const isIt = (one: PickupPost) =>
      one.status === 'active' && JSON.stringify(saidIn(one)) === JSON.stringify(wantedIn(body))
    return change(
      async () => {
        const posted = await once<{ id: string }, PickupPost>({
          what: body,
          send: () => needReply(api<{ id: string }>('POST', '/pickup', body)),
          find: async () =>
            (await needReply(api<MyPickups>('GET', '/pickup/mine'))).posts.find(isIt),
        })
        id = posted.id
      },
      () => after(id),
    )
  }
  return { post, busy, error }
}
