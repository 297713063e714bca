import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { useAddOnce } from '@/core/actions/useAddOnce'
import { api, at } from '@/core/api/client'
import type { GateAttendant } from '@/core/api/records/staff'
import { fetchAfter } from '@/core/cache/afterChange'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { hasPhone, isReachedBy } from '@/entities/person/contact'
import { StaffRow } from '@/entities/person/StaffRow'
import { ATTENDANT_NAME_MAX } from '@/rules'

const pathOf = (listingId: string) => at`/listings/${listingId}/attendants`

const attendantsQuery = (listingId: string) =>
  queryOptions({
    queryKey: ['attendants', listingId],
    queryFn: () => api<GateAttendant[]>('GET', pathOf(listingId)),
  })

/** Who lets renters in at one place. */
export function Attendants() {
  const { id: listingId } = useLocalSearchParams<{ id: string }>()
  const client = useQueryClient()
  const { queryKey } = attendantsQuery(listingId)
  const attendants = useQuery(attendantsQuery(listingId))

  const remove = async ({ id, name, phone }: GateAttendant) => {
    const sure = await isSure({
      title: `Remove ${name || phone}?`,
      message: 'They lose gate access to this listing straight away.',
      yes: 'Remove',
    })
    if (!sure) return
    const gone = api('DELETE', at`${pathOf(listingId)}/${id}`)
    await fetchAfter(client, queryKey, gone)
  }

  return (
    <BarPage>
      <BarContent>
        <Text style={type.bodyS}>
          Gate staff can scan renters’ booking QRs here and see who’s booked today — nothing else:
          no earnings, prices or your other listings.
        </Text>
        <AddAttendant listingId={listingId} />
        <Card>
          <Heading>
            {attendants.data ? `Attendants (${attendants.data.length})` : 'Attendants'}
          </Heading>
          <LoadState query={attendants} empty={<Text style={type.bodyS}>Nobody yet.</Text>}>
            {(all) =>
              all.map((attendant) => (
                <StaffRow
                  key={attendant.id}
                  name={attendant.name || attendant.account || 'Attendant'}
                  caption={`${attendant.phone} · ${joinedText(attendant)}`}
                  action="Remove"
                  danger
                  onPress={() => remove(attendant)}
                />
              ))
            }
          </LoadState>
        </Card>
      </BarContent>
    </BarPage>
  )
}

function joinedText({ joined, account }: GateAttendant): string {
  if (!joined) return 'hasn’t signed in yet'
  return account ? `on ZUVO as ${account}` : 'on ZUVO'
}

function AddAttendant({ listingId }: { listingId: string }) {
  const client = useQueryClient()
  const query = attendantsQuery(listingId)
  const addOnce = useAddOnce(query, (attendants) => attendants)
  const [phone, setPhone] = useState('')
  const [name, setName] = useState('')
  const { run, busy, error } = useAction()

  const add = async () => {
    const attendant = { phone: phone.trim(), name: name.trim() || undefined }
    await addOnce({
      what: attendant,
      send: () => api('POST', pathOf(listingId), attendant),
      isIt: (one) => isReachedBy(phone, one),
    })
    showToast('Attendant added')
    // Somebody may already be typing the next one.
    setPhone((now) => (now === phone ? '' : now))
    setName((now) => (now === name ? '' : now))
  }

  return (
    <Card style={styles.card}>
      <Heading>Add an attendant</Heading>
      <Field
        label="Their phone number"
        placeholder="07XX XXX XXX"
        keyboardType="phone-pad"
        value={phone}
        onChangeText={setPhone}
      />
      <Field
        label="Name (optional)"
        placeholder="e.g. Main gate · Kevin"
        maxLength={ATTENDANT_NAME_MAX}
        value={name}
        onChangeText={setName}
      />
      <ErrorText>{error}</ErrorText>
      <Missing>{phone && !hasPhone(phone) && 'Type the whole phone number.'}</Missing>
      <Button
        title="Add attendant"
        loading={busy}
        disabled={!hasPhone(phone)}
        onPress={() => void run(() => fetchAfter(client, query.queryKey, add()))}
      />
      <Text style={type.caption}>
        We text them. They sign in to ZUVO with that number and find “Gate attendant” in their
        profile.
      </Text>
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.lg } })
