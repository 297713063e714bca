import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { codeAtHand } from '@/core/api/codeAtHand'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { hasPhone } from '@/entities/person/contact'
import { maskPhone, normalizePhone, TEEN_AGES } from '@/rules'

import { TeenForm } from './TeenForm'

/** Opens an account for somebody’s child: first their phone gets a code, which they read out. */
export function OpenTeen() {
  const [phone, setPhone] = useState('')
  const [sentTo, setSentTo] = useState<string | null>(null)
  const { run, busy, error } = useAction()
  const sendCode = () =>
    run(async () => {
      const sending = api<{ sent_to: string }>('POST', '/family/teens/code', { phone })
      const sent = await (sentTo === null ? codeAtHand(sending) : sending)
      const to = sent?.sent_to ?? maskPhone(normalizePhone(phone) ?? phone)
      if (sentTo !== null) showToast(`New code sent to ${to}`)
      setSentTo(to)
    })

  const start = (
    <>
      <Prose style={type.body}>
        {`For children aged ${TEEN_AGES} with their own phone. They can book sport at places that welcome under-18s without an adult — you pay. No chat, community wall, teams or public profile.`}
      </Prose>
      <Card>
        <Fields>
          <Field
            label="Your child’s phone number"
            placeholder="0712 345 678"
            keyboardType="phone-pad"
            // The account is opened for the number that got the code.
            editable={sentTo === null && !busy}
            value={phone}
            onChangeText={setPhone}
          />
          {sentTo === null ? (
            <Button
              title="Send a code to their phone"
              loading={busy}
              disabled={!hasPhone(phone)}
              onPress={() => void sendCode()}
            />
          ) : (
            <Button
              variant="text"
              title="Send a new code"
              disabled={busy}
              onPress={() => void sendCode()}
            />
          )}
          <ErrorText>{error}</ErrorText>
        </Fields>
      </Card>
    </>
  )
  return sentTo === null ? (
    <BarPage>
      <BarContent>{start}</BarContent>
    </BarPage>
  ) : (
    <TeenForm phone={phone} sentTo={sentTo}>
      {start}
    </TeenForm>
  )
}
