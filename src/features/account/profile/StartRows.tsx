import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'

import type { CurrentUser } from '@/core/api/records/user'
import { ask } from '@/core/ui/dialog'
import { NavRow } from '@/core/ui/NavRow'
import { Section } from '@/core/ui/Section'
import { openHostForm } from '@/entities/activity/hostForm'
import { hostedActivitiesQuery } from '@/entities/activity/queries'

/** From so many on, people know how it goes from the other side. */
const MANY_BOOKINGS = 3

async function hostSomething() {
  const kind = await ask({
    title: 'What are you hosting?',
    buttons: [
      { key: 'adventure', label: 'An adventure' },
      { key: 'class', label: 'A class' },
      { key: 'event', label: 'An event (tickets)' },
      { key: 'cancel', label: 'Cancel', style: 'cancel' },
    ],
  })
  if (kind && kind !== 'cancel') openHostForm(kind)
}

/** The way to something more to host, or to a first thing. */
export function StartRows({ me }: { me: CurrentUser }) {
  const { data: hosted = [] } = useQuery(hostedActivitiesQuery)
  const isHost = me.is_owner || hosted.length > 0
  const done = me.completed_bookings ?? 0
  const note =
    done >= MANY_BOOKINGS
      ? `You’ve completed ${done} bookings — list yours too. Earnings land in the same wallet.`
      : 'Paid to M-Pesa through your ZUVO wallet.'
  return (
    <Section title={isHost ? 'Start something' : 'Earn with ZUVO'} note={isHost ? undefined : note}>
      <NavRow
        icon="plus"
        title="List a space, vehicle or service"
        onPress={() => router.push('/owner/new')}
      />
      <NavRow
        icon="ticket"
        title="Host an adventure, class or event"
        sub="Hikes, bootcamps, yoga, concerts, fundraisers"
        onPress={() => void hostSomething()}
      />
    </Section>
  )
}
