import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'

import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { NavRow } from '@/core/ui/NavRow'
import { Section } from '@/core/ui/Section'
import { myCompaniesQuery } from '@/entities/company/queries'
import { managerInvitesQuery } from '@/entities/staff/queries'

import { partnersQuery } from '../partner/queries'

const countInvites = (places: readonly { status: string }[]) =>
  places.filter(({ status }) => status === 'invited').length

/** "1 invite · 2 approvals waiting" */
const waitingText = (invites: number, approvals = 0) =>
  `${joined(invites > 0 && countOf(invites, 'invite'), approvals > 0 && countOf(approvals, 'approval'))} waiting`

/** What somebody does for others on ZUVO, and with a company’s money. */
export function WorkRows() {
  const { data: roles = [] } = useQuery(managerInvitesQuery)
  const { data: companies = [] } = useQuery(myCompaniesQuery)
  const { data: partners = [] } = useQuery(partnersQuery)
  const invites = countInvites(roles)
  const companyInvites = countInvites(companies)
  const approvals = companies.reduce((sum, { approvalsWaiting = 0 }) => sum + approvalsWaiting, 0)
  const names = companies
    .filter(({ status }) => status === 'active')
    .map(({ company }) => company.name)
    .join(', ')
  return (
    <Section title="Work">
      {roles.length > 0 ? (
        <NavRow
          icon="list"
          title="Listings I manage"
          sub={invites > 0 ? waitingText(invites) : 'For other owners'}
          badge={invites}
          onPress={() => router.push('/team')}
        />
      ) : null}
      <NavRow
        icon="building"
        title={names || 'ZUVO for Business'}
        sub={
          companyInvites + approvals > 0
            ? waitingText(companyInvites, approvals)
            : names
              ? 'Wallet, people, statements'
              : 'Your company pays for staff bookings'
        }
        badge={companyInvites + approvals}
        onPress={() => router.push('/company')}
      />
      {partners.length > 0 ? (
        <NavRow
          icon="users"
          title="Partner portal"
          sub={partners.map(({ name }) => name).join(', ')}
          onPress={() => router.push('/partner')}
        />
      ) : null}
    </Section>
  )
}
