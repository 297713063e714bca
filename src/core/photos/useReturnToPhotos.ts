import type { Href } from 'expo-router'
import { useEffect } from 'react'

import { openInTabs } from '@/core/nav/openInTabs'

import { leftFrom } from './lostPhotos'

/** Leads people back to the form for which they picked photos while the phone closed the app. */
export function useReturnToPhotos(enabled: boolean) {
  useEffect(() => {
    if (!enabled) return
    const goBack = async () => {
      const from = await leftFrom()
      if (from) openInTabs(from as Href)
    }
    void goBack().catch(() => {})
  }, [enabled])
}
