import { router } from 'expo-router'

import type { AdventureKind } from '@/rules'

/** Opens the form for an activity of one's own. */
export function openHostForm(kind: AdventureKind) {
  if (kind === 'event') router.push('/event/new')
  else router.push({ pathname: '/adventure/new', params: kind === 'class' ? { kind } : {} })
}
