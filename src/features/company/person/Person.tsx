import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { CompanyPerson } from '@/core/api/records/companyFigures'
import { readAgain } from '@/core/cache/readAgain'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { longTitle } from '@/core/nav/longTitle'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, font, space, type } from '@/core/ui/theme'
import { companyQuery } from '@/entities/company/queries'
import { COMPANY_ROLE_LABEL } from '@/rules'

import { useMember } from '../useMember'
import { EditPerson } from './EditPerson'
import { LatestItems, Months, ThisMonth, WhatTheyBook } from './Figures'

type Params = { companyId: string; memberId: string; manage?: string }

const personQuery = (companyId: string, memberId: string) =>
  queryOptions({
    queryKey: ['company-member', companyId, memberId],
    queryFn: () =>
      api<CompanyPerson>('GET', at`/companies/${companyId}/members/${memberId}/insights`),
  })

/** Somebody in a company: what they put on it, and, for its admins, what they may. */
export function Person() {
  const { companyId, memberId, manage } = useLocalSearchParams<Params>()
  const person = useQuery(personQuery(companyId, memberId))
  return (
    <LoadState query={person}>
      {(known) => (
        <Screen edges={[]} background={colors.page} onRefresh={person.refetch}>
          <View style={styles.page}>
            <Stack.Screen options={longTitle(known.name ?? 'Person')} />
            <Head person={known} />
            <ThisMonth person={known} />
            <Months person={known} />
            <WhatTheyBook kinds={known.byKind} />
            <LatestItems items={known.recent} />
            {manage === '1' ? (
              <Manage companyId={companyId} memberId={memberId} person={known} />
            ) : null}
          </View>
        </Screen>
      )}
    </LoadState>
  )
}

function Head({ person }: { person: CompanyPerson }) {
  const { name, role, department, joinedAt, dependantOfId, relationship, pausedAt } = person
  return (
    <View style={styles.head}>
      <Heading size="h1">{name ?? 'Invited'}</Heading>
      <Prose style={type.bodyS}>
        {joined(
          COMPANY_ROLE_LABEL[role] ?? role,
          department,
          joinedAt ? `joined ${formatDate(joinedAt)}` : 'not joined yet',
        )}
      </Prose>
      {dependantOfId ? (
        <Text style={styles.dependant}>
          {`💚 Dependant on an employee’s wellness plan${relationship ? ` (${relationship})` : ''} — wellness bookings only`}
        </Text>
      ) : null}
      {pausedAt ? (
        <Prose style={styles.paused}>
          {`⏸ Paused since ${formatDate(pausedAt)} — can’t put anything new on the company`}
        </Prose>
      ) : null}
    </View>
  )
}

type ManageProps = { companyId: string; memberId: string; person: CompanyPerson }

function Manage({ companyId, memberId, person }: ManageProps) {
  const { name, status, isMe, pausedAt } = person
  const client = useQueryClient()
  const { data: company } = useQuery(companyQuery(companyId))
  const [done, setDone] = useState<string>()
  const { save, pauseOrResume, remove, busy, error } = useMember(companyId, {
    id: memberId,
    name,
    pausedAt,
  })
  const whenInFront = useWhenInFront()
  const pause = () =>
    pauseOrResume('Bookings already made aren’t affected.', () =>
      setDone(pausedAt ? 'Resumed ✓' : 'Paused'),
    )
  return (
    <>
      <EditPerson
        person={person}
        plans={company?.wellnessPlans ?? []}
        busy={busy}
        onSave={(rightsOf, after) =>
          void save(
            // Another admin may have changed the rest.
            async () => rightsOf(await readAgain(client, personQuery(companyId, memberId))),
            () => {
              after()
              setDone('Saved ✓')
            },
          )
        }
      />
      {done && !busy && !error ? (
        <Live>
          <Text style={styles.done}>{done}</Text>
        </Live>
      ) : null}
      <ErrorText>{error}</ErrorText>
      {status === 'active' && !isMe ? (
        <Button
          title={pausedAt ? 'Resume company bookings' : 'Pause company bookings'}
          variant="secondary"
          disabled={busy}
          onPress={() => void pause()}
        />
      ) : null}
      {isMe ? null : (
        <Button
          title="Remove from the company"
          variant="destructive"
          disabled={busy}
          onPress={() => void remove(() => whenInFront(() => safeBack(`/company/${companyId}`)))}
        />
      )}
    </>
  )
}

const styles = StyleSheet.create({
  page: { gap: space.lg },
  head: { gap: space.xs },
  dependant: { ...type.bodyS, color: colors.forest },
  paused: { ...type.body, fontFamily: font.semibold, color: colors.amber },
  done: { ...type.label, color: colors.success },
})
