import type { WellnessPlan } from '@/core/api/records/company'
import type { CompanyPerson } from '@/core/api/records/companyFigures'
import { amountText } from '@/core/format/money'
import { useChanges } from '@/core/forms/useChanges'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'

import { RightsFields, rightsIn, type Rights } from '../RightsFields'
import type { MemberRights } from '../useMember'

type Form = Rights & { planId: string | null }

const formOf = (person: CompanyPerson): Form => ({
  role: person.role,
  department: person.department ?? '',
  perBooking: amountText(person.bookingLimitCents),
  perMonth: amountText(person.monthlyLimitCents),
  planId: person.wellnessPlanId,
})

type EditPersonProps = {
  person: CompanyPerson
  plans: readonly WellnessPlan[]
  busy: boolean
  /** `rightsOf` adds the changes to what they have by then. `after` comes once it is saved. */
  onSave: (rightsOf: (now: CompanyPerson) => MemberRights | undefined, after: () => void) => void
}

/** What somebody may do in the company, and spend. */
export function EditPerson({ person, plans, busy, onSave }: EditPersonProps) {
  const { changes, change, settle } = useChanges<Form>()
  const form = { ...formOf(person), ...changes }
  const hasPlans = plans.length > 0 && person.dependantOfId === null
  const rightsOf = (now: CompanyPerson) => {
    const { planId, ...typed } = { ...formOf(now), ...changes }
    const rights = rightsIn(typed)
    return rights && { ...rights, ...(hasPlans && { wellness_plan_id: planId }) }
  }
  const planName = (id: string | null) => {
    const plan = plans.find((one) => one.id === id)
    return plan ? `💚 ${plan.name}` : 'None'
  }

  return (
    <Card>
      <Fields>
        <Heading>Role & limits</Heading>
        <RightsFields
          rights={form}
          onChange={change}
          departmentLabel="Department"
          noBookingLimit="Company default"
          noMonthlyLimit="Company default"
        />
        {hasPlans ? (
          <Choices
            label="Wellness plan"
            values={[null, ...plans.map(({ id }) => id)]}
            labelOf={planName}
            selected={form.planId}
            onPick={(planId) => change({ planId })}
            caption="Their dependants follow the same plan."
          />
        ) : null}
        <Button
          title="Save"
          loading={busy}
          disabled={!rightsOf(person)}
          onPress={() => onSave(rightsOf, () => settle(changes))}
        />
      </Fields>
    </Card>
  )
}
