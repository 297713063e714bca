import { useQueryClient, type QueryKey } from '@tanstack/react-query'
import { useFocusEffect } from 'expo-router'

import { catchUp, leaveBehind } from '@/core/cache/behind'

/**
 * For what many changes touch and people only browse. While the screen lies behind another one, all
 * that begins with these keys waits, and is loaded once when it comes back to the front. What
 * somebody has just paid or changed mustn't wait: it is to be there when they go back.
 */
export function useWaitBehind(queryKeys: readonly QueryKey[]) {
  const client = useQueryClient()
  useFocusEffect(() => {
    catchUp(client, queryKeys)
    return () => leaveBehind(client, queryKeys)
  })
}
