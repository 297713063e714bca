import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'

import { countOf } from '@/core/format'
import { NavRow } from '@/core/ui/NavRow'
import { Section } from '@/core/ui/Section'
import { managerInvitesQuery } from '@/entities/staff/queries'

/** What somebody does for others on ZUVO. */
export function WorkRows() {
  const { data: roles = [] } = useQuery(managerInvitesQuery)
  if (roles.length === 0) return null
  const waiting = roles.filter(({ status }) => status === 'invited').length
  return (
    <Section title="Work">
      <NavRow
        icon="list"
        title="Listings I manage"
        sub={waiting > 0 ? `${countOf(waiting, 'invite')} waiting` : 'For other owners'}
        badge={waiting}
        onPress={() => router.push('/team')}
      />
    </Section>
  )
}
