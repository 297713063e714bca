import { router } from 'expo-router'

import type { CurrentUser } from '@/core/api/records/user'
import { afterSignIn } from '@/core/session/afterSignIn'

/** Where a sign-in ends: with people who have no name yet, at the question for it. */
export const enter = (me: CurrentUser) =>
  router.replace(me.full_name ? afterSignIn() : '/(auth)/profile')
