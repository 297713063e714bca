import { useMutation, useMutationState, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { haptics } from '@/core/device/haptics'

import { datePath, hostedDateQuery } from './queries'

/** Lets people in from the list, several at a time: nobody waits for the one before. */
export function useCheckIns(dateId: string) {
  const client = useQueryClient()
  const [error, setError] = useState<string>()
  const mutationKey = ['check-in', dateId]
  const readAgain = () => client.invalidateQueries({ queryKey: hostedDateQuery(dateId).queryKey })

  const { mutate: checkIn } = useMutation({
    mutationKey,
    mutationFn: (ticketId: string) =>
      api('POST', at`${datePath(dateId)}/checkin`, { ticket_id: ticketId }),
    onMutate: () => setError(undefined),
    // Until then the row shows that it is on its way.
    onSuccess: async () => {
      haptics.success()
      await readAgain()
    },
    onError: (failure) => {
      setError(errorMessage(failure))
      // Only the answer may have been lost.
      void readAgain()
    },
  })
  const waiting = useMutationState({
    filters: { mutationKey, status: 'pending' },
    select: ({ state }) => state.variables as string,
  })
  return { checkIn, waiting, error }
}
