import { Text } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { type } from '@/core/ui/theme'
import {
  ApproverNote,
  companyTerms,
  CostCentres,
  needsApproval,
} from '@/entities/payment/companyFields'
import { BudgetSwitch } from '@/entities/payment/wellnessPlan'

import type { PayChoice } from './usePayChoice'

type CompanyPaymentProps = { company: MyCompany; choice: PayChoice; totalCents: number }

/** On what terms the chosen company pays, and what it wants to know. */
export function CompanyPayment({ company: row, choice, totalCents }: CompanyPaymentProps) {
  const { wish, change, category, plansPay } = choice
  return (
    <>
      <Text style={type.caption}>{companyTerms(row)}</Text>
      <BudgetSwitch
        m={row}
        category={category}
        asWork={wish.asWork}
        onChange={(asWork) => change({ asWork })}
        plansPay={plansPay}
      />
      <CostCentres
        company={row}
        chosen={wish.costCentre}
        onChoose={(costCentre) => change({ costCentre })}
      />
      {needsApproval(row, totalCents) ? (
        <ApproverNote
          company={row}
          note={wish.note}
          onChange={(note) => change({ note })}
          example="e.g. Offsite for the Sales team"
        />
      ) : null}
    </>
  )
}
