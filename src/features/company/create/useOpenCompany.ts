import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'

import { useAction } from '@/core/actions/useAction'
import type { MyCompany } from '@/core/api/records/company'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { createOnce } from '@/core/forms/createOnce'
import type { FormName } from '@/core/forms/keptForms'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { tell } from '@/core/ui/dialog'
import { myCompaniesQuery } from '@/entities/company/queries'

export const NOTHING_TYPED = {
  name: '',
  kraPin: '',
  billingEmail: '',
  address: '',
  partnerCode: '',
}
export type CompanyForm = typeof NOTHING_TYPED

/** As it is sent. What is left empty isn’t. */
const bodyOf = ({ name, kraPin, billingEmail, address, partnerCode }: CompanyForm) => ({
  name: name.trim(),
  kra_pin: kraPin.trim() || undefined,
  billing_email: billingEmail.trim() || undefined,
  address: address.trim() || undefined,
  partner_code: partnerCode.trim() || undefined,
})
type CompanyBody = ReturnType<typeof bodyOf>

/** Opens a company once, whatever becomes of the answers, and goes on to its page. */
export function useOpenCompany(form: FormName) {
  const client = useQueryClient()
  const whenInFront = useWhenInFront()
  const { run, ...state } = useAction()

  const creation = {
    form,
    path: '/companies',
    own: async () => {
      const mine = await readAgain(client, myCompaniesQuery)
      return mine.filter(({ role }) => role === 'admin').map(({ company }) => company)
    },
    // Only one that has just been opened waits for ZUVO.
    isIt: ({ status, name }: MyCompany['company'], sent: CompanyBody) =>
      status === 'pending' && name === sent.name,
  }

  const open = (typed: CompanyForm) =>
    void run(async () => {
      const body = bodyOf(typed)
      const { id, from } = await createOnce(creation, body)
      if (from !== body) {
        await tell(
          'Your first try got through',
          `“${from.name}” is open with the details as you had them then. ZUVO support can change them.`,
        )
      }
      void refresh(client, 'company', id)
      whenInFront(() => router.replace({ pathname: '/company/[id]', params: { id } }))
    })

  return { ...state, open }
}
