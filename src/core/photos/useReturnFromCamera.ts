import type { Href } from 'expo-router'
import { useEffect } from 'react'

import { openInTabs } from '@/core/nav/openInTabs'

import { cameraOpenedFrom } from './lostPhoto'

/** Leads people back to the form for which they took a photo while the phone closed the app. */
export function useReturnFromCamera(enabled: boolean) {
  useEffect(() => {
    if (!enabled) return
    const goBack = async () => {
      const from = await cameraOpenedFrom()
      if (from) openInTabs(from as Href)
    }
    void goBack().catch(() => {})
  }, [enabled])
}
