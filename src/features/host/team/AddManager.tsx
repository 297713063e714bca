import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { useAddOnce } from '@/core/actions/useAddOnce'
import { api } from '@/core/api/client'
import { fetchAfter } from '@/core/cache/afterChange'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { isContact, isReachedBy } from '@/entities/person/contact'

import { PlacePicks } from '../PlacePicks'
import { myListingsQuery } from '../queries'
import { canBeRun, managersQuery } from './queries'

/** Invites somebody to run some places, or all. */
export function AddManager() {
  const client = useQueryClient()
  const [contact, setContact] = useState('')
  const [picked, setPicked] = useState<string[]>([])
  const { run, busy, error } = useAction()
  const addOnce = useAddOnce(managersQuery, (managers) => managers)
  // Whoever hasn't seen their places can't have chosen to hand over all of them.
  const { data: listings } = useQuery(myListingsQuery)

  const invite = async () => {
    const manager = { contact: contact.trim(), listing_ids: picked }
    await addOnce({
      what: manager,
      send: () => api('POST', '/owner/team', manager),
      isIt: (one) => isReachedBy(contact, one),
    })
    showToast('Invite sent')
    // Somebody may already be typing the next one.
    setContact((now) => (now === contact ? '' : now))
    setPicked((now) => (now === picked ? [] : now))
  }

  return (
    <Card style={styles.card}>
      <Heading>Add a manager</Heading>
      <Field
        label="Their email"
        placeholder="wanjiku@example.com"
        hint="We email them an invite. They accept in the ZUVO app, signed in with this email. (A phone number works too.)"
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        value={contact}
        onChangeText={setContact}
      />
      <PlacePicks
        question="Which listings? (none picked = all, including future ones)"
        offered={canBeRun}
        picked={picked}
        onChange={setPicked}
      />
      <ErrorText>{error}</ErrorText>
      <Missing>
        {contact && !isContact(contact) && 'Type the whole email address or phone number.'}
      </Missing>
      <Button
        title="Add manager"
        loading={busy}
        disabled={!isContact(contact) || !listings}
        onPress={() => void run(() => fetchAfter(client, managersQuery.queryKey, invite()))}
      />
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
