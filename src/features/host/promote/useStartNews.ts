import { useState } from 'react'

import type { Promotion } from '@/core/api/records/promotion'
import { useTellWhile } from '@/core/ui/dialog'

/**
 * Gives what says that a promotion has started. Nobody reads it who has stopped that before its answer
 * came.
 */
export function useStartNews(running: Promotion | undefined, title: string) {
  const [message, setMessage] = useState<string>()
  useTellWhile(message !== undefined && running !== undefined, title, message ?? '')
  return setMessage
}
