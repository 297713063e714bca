import { router } from 'expo-router'

import type { CurrentUser } from '@/core/api/records/user'

/** Where a sign-in ends: with people who have no name yet, at the question for it. */
export const enter = (me: CurrentUser) =>
  router.replace(me.full_name ? '/(tabs)/(explore)' : '/(auth)/profile')
