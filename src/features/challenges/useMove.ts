import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply } from '@/core/api/client'
import type { Challenge } from '@/core/api/records/challenge'
import { haptics } from '@/core/device/haptics'

type Move = {
  name: 'accept' | 'counter' | 'decline' | 'interest' | 'select' | 'cancel'
  body?: object
  /** Whether it has arrived, when only its answer got lost. */
  isDone: (challenge: Challenge) => boolean
  after?: () => void
}

/** A captain's move in a challenge. Afterwards the open screens show how that stands now. */
export function useMove(id: string) {
  const { change, busy, error } = useChange('challenge', id)
  const once = useSendOnce()
  const make = ({ name, body, isDone, after }: Move) =>
    change(async () => {
      await once({
        what: { name, body },
        send: () => api('POST', at`/challenges/${id}/${name}`, body),
        find: async () => isDone(await needReply(api<Challenge>('GET', at`/challenges/${id}`))),
      })
      haptics.success()
    }, after)
  return { make, busy, error }
}

export type Moves = ReturnType<typeof useMove>
