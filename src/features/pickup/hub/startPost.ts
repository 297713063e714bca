import { router } from 'expo-router'

import type { PickupPostType } from '@/rules'

export const startPost = (kind: PickupPostType) =>
  router.push({ pathname: '/pickup/new', params: { kind } })
