import { useState } from 'react'
import { Text } from 'react-native'

import { useAddOnce } from '@/core/actions/useAddOnce'
import { useChange } from '@/core/actions/useChange'
import { api } from '@/core/api/client'
import { useChanges } from '@/core/forms/useChanges'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Card } from '@/core/ui/Card'
import { tell } from '@/core/ui/dialog'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { type } from '@/core/ui/theme'
import { hasPhone } from '@/entities/person/contact'
import { FAMILY_RELATIONSHIPS, type FamilyRelationship, maskPhone, normalizePhone } from '@/rules'

import { Captioned } from '../Captioned'
import { limitsBody, missingLimits, type LimitsForm } from '../limits'
import { LimitsFields } from '../LimitsFields'
import { familyQuery } from '../queries'
import { ADULT_GROUPS, RELATIONSHIP_LABEL } from '../words'
import { FormBar } from './FormBar'

const USUAL: LimitsForm = {
  monthly: '3000',
  perBooking: '',
  groups: ['sports', 'parking', 'workspace'],
  overLimit: 'ask',
}

/** Offers to pay for an adult, who may not be on ZUVO yet. */
export function AddAdult() {
  const [phone, setPhone] = useState('')
  const [name, setName] = useState('')
  const [relationship, setRelationship] = useState<FamilyRelationship>('spouse')
  const { changes, change: setLimits } = useChanges<LimitsForm>()
  const limits = { ...USUAL, ...changes }
  const { change, busy, error } = useChange('family')
  const whenInFront = useWhenInFront()
  const addOnce = useAddOnce(familyQuery, ({ members }) => members)
  const missing = hasPhone(phone) ? missingLimits(limits) : 'Type their whole phone number.'

  const invite = () => {
    let hasAccount = true
    const person = { phone, name: name.trim() || undefined, relationship, ...limitsBody(limits) }
    return change(
      async () => {
        const masked = maskPhone(normalizePhone(phone) ?? '')
        const reply = await addOnce({
          what: person,
          send: () => api<{ has_account?: boolean }>('POST', '/family/members', person),
          isIt: (member) => member.phone_masked === masked,
        })
        hasAccount = reply?.has_account ?? true
      },
      () => {
        whenInFront(() => safeBack('/family'))
        if (hasAccount) return
        void tell(
          'Invite saved',
          'Ask them to sign up for ZUVO with this number — the invite will be waiting.',
        )
      },
    )
  }

  return (
    <BarPage>
      <BarContent locked={busy}>
        <Text style={type.body}>
          They book with their own ZUVO account and choose “you pay” when paying. You see every
          booking and can change the limits or remove them any time.
        </Text>
        <Card>
          <Fields>
            <Field
              label="Their phone number"
              placeholder="0712 345 678"
              keyboardType="phone-pad"
              value={phone}
              onChangeText={setPhone}
            />
            <Field label="Name (optional)" maxLength={60} value={name} onChangeText={setName} />
            <Captioned
              caption="WHO ARE THEY?"
              values={FAMILY_RELATIONSHIPS}
              labelOf={(value) => RELATIONSHIP_LABEL[value]}
              selected={relationship}
              onPick={setRelationship}
            />
          </Fields>
        </Card>
        <Card>
          <LimitsFields value={limits} onChange={setLimits} allowed={ADULT_GROUPS} />
        </Card>
      </BarContent>
      <FormBar title="Send invite" missing={missing} busy={busy} error={error} onSend={invite} />
    </BarPage>
  )
}
