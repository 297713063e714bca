import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { Choices } from '@/core/ui/Choices'
import { space, type } from '@/core/ui/theme'
import { listingQuery } from '@/entities/listing/queries'
import { wellnessKindOf, type AdventureKind, type PlaceKind, formatKes } from '@/rules'

/** The allowance of a company's wellness plan that pays for something, if there is one. */
export function planAllowance(
  { wellness }: MyCompany,
  what: { category?: PlaceKind; adventureKind?: AdventureKind },
) {
  const kind = wellnessKindOf(what)
  return wellness?.kinds.find((allowance) => allowance.kind === kind) ?? null
}

/** The same for a place, where plans may pay. */
export const planCovers = (row: MyCompany, category: PlaceKind | undefined, plansPay = true) =>
  plansPay ? planAllowance(row, { category }) : null

/** Whether wellness plans may pay at a place. They may until it is known that they mayn't. */
export function useWellnessPlansPay(listingId?: string): boolean {
  const { data } = useQuery({ ...listingQuery(listingId ?? ''), enabled: Boolean(listingId) })
  return data?.wellnessVenue?.plansPay ?? true
}

type UnverifiedVenueNoteProps = {
  companies?: MyCompany[]
  category?: PlaceKind
  plansPay: boolean
}

/** Tells somebody with a wellness plan why it isn't offered here. */
export function UnverifiedVenueNote({ companies, category, plansPay }: UnverifiedVenueNoteProps) {
  if (plansPay || !companies?.some((company) => planCovers(company, category))) return null
  return (
    <Text style={type.caption}>
      💚 Your wellness plan can’t pay here yet: this isn’t a ZUVO-verified wellness venue (we check
      the business permit or certificates). You can still book it yourself.
    </Text>
  )
}

type BudgetSwitchProps = {
  m: MyCompany
  category?: PlaceKind
  asWork: boolean
  onChange: (asWork: boolean) => void
  plansPay?: boolean
}

/** Lets somebody on a wellness plan book for work instead, where the plan would pay. */
export function BudgetSwitch({ m, category, asWork, onChange, plansPay }: BudgetSwitchProps) {
  const cover = planCovers(m, category, plansPay)
  if (!cover || m.isDependant) return null
  const approval =
    m.role === 'booker' ? ' — your company’s admin / finance approves it first.' : '.'
  return (
    <View style={styles.budget}>
      <Choices
        values={[false, true]}
        labelOf={(work) =>
          work ? '🏢 Work booking' : `💚 Wellness plan · ${formatKes(cover.leftCents)} left`
        }
        selected={asWork}
        onPick={onChange}
      />
      <Text style={type.caption}>
        {asWork
          ? `Team event or client meeting: paid from the work budget, not your allowance${approval}`
          : 'Paid from your wellness allowance, not your work limits.'}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  budget: { gap: space.sm },
})
