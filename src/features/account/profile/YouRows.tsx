import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'

import type { CurrentUser } from '@/core/api/records/user'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { notificationsQuery } from '@/core/realtime/inbox'
import { NavRow } from '@/core/ui/NavRow'
import { Section } from '@/core/ui/Section'

/** What is somebody’s own, whatever they do on ZUVO. */
export function YouRows({ me: { interests, teen } }: { me: CurrentUser }) {
  const inbox = useQuery(notificationsQuery)
  useReloadOnFocus(inbox)
  return (
    <Section title="You">
      <NavRow
        icon="bell"
        title="Notifications"
        badge={inbox.data?.unread ?? 0}
        onPress={() => router.push('/notifications')}
      />
      <NavRow
        icon="heart"
        title="Saved"
        sub="Places, classes and events you’ve ♡’d"
        onPress={() => router.push('/saved')}
      />
      <NavRow
        icon="gauge"
        title="Your insights"
        sub="Spending, busiest days, favourite categories"
        onPress={() => router.push('/insights')}
      />
      <NavRow
        icon="compass"
        title="Interests"
        sub={
          interests?.length
            ? `${interests.length} chosen · shapes “For you”`
            : 'Tell us what you’re into'
        }
        onPress={() => router.push('/interests')}
      />
      <NavRow
        icon="users"
        title="Family"
        sub={
          teen
            ? 'Who pays for your bookings, and what’s left'
            : 'Pay for your family’s bookings, within limits you set'
        }
        onPress={() => router.push('/family')}
      />
    </Section>
  )
}
