import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { needReply, postOnce } from '@/core/api/client'

/** The server keeps a second one from being sent. */
const THERE_ALREADY = ['CHALLENGE_ALREADY_PENDING', 'OPEN_CHALLENGE_EXISTS']

/** Sends a new challenge once. Gives its id; null when only its answer got lost. */
export function useSendChallenge() {
  const { change, busy, error } = useChange('challenge')
  const once = useSendOnce()
  const send = (body: object, after: (id: string | null) => void) => {
    let id: string | null = null
    return change(
      async () => {
        const made = await once({
          what: body,
          send: (wish) => needReply(postOnce<{ id: string }>('/challenges', body, wish)),
          twice: THERE_ALREADY,
        })
        id = made && made.id
      },
      () => after(id),
    )
  }
  return { send, busy, error }
}
