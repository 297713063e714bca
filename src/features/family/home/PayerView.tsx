import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { FamilyAccount } from '@/core/api/records/family'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { space, type } from '@/core/ui/theme'
import { useSayChanges } from '@/core/ui/useSay'
import { TEEN_AGES } from '@/rules'

import { CardBox } from './CardBox'
import { MemberCard } from './MemberCard'
import { RequestCard, type Answering } from './RequestCard'

type PayerViewProps = { family: FamilyAccount; answering: Answering }

/** What waits for somebody who pays for others, their card, and those others. */
export function PayerView({ family, answering }: PayerViewProps) {
  const { members, requests, max_members, teen_accounts } = family
  const hasRoom = members.length < max_members
  // A request leaves the page once it is paid or declined, and the button that was pressed with it.
  useSayChanges(`${countOf(requests.length, 'request')} waiting for you`)
  return (
    <>
      {requests.length > 0 ? (
        <View style={styles.part}>
          <Caption>WAITING FOR YOU</Caption>
          {requests.map((request) => (
            <RequestCard
              key={request.id}
              request={request}
              answering={answering}
              card={family.card}
            />
          ))}
        </View>
      ) : null}

      <CardBox card={family.card} cardPayments={family.card_payments} />

      <View style={styles.part}>
        <Caption>{`PEOPLE YOU PAY FOR (${members.length}/${max_members})`}</Caption>
        {members.length === 0 ? (
          <Text style={type.bodyS}>
            Add your spouse, grown-up children or anyone you pay for. They book with their own ZUVO
            account; you set how much and on what.
          </Text>
        ) : (
          members.map((member) => <MemberCard key={member.id} member={member} />)
        )}
      </View>

      {hasRoom ? (
        <View style={styles.part}>
          <Button title="Add an adult" onPress={() => router.push('/family/add')} />
          {teen_accounts ? (
            <Button
              title={`Open an account for my child (${TEEN_AGES})`}
              variant="secondary"
              onPress={() => router.push('/family/teen')}
            />
          ) : null}
        </View>
      ) : null}
      {members.some(({ status }) => status !== 'invited') ? (
        <Button
          title="Monthly statement"
          variant="secondary"
          onPress={() => router.push('/family/statement')}
        />
      ) : null}
      <Text style={type.caption}>
        ZUVO never holds family money: each booking is charged to you as it happens. Refunds come
        back to you, never to the family member.
      </Text>
    </>
  )
}

const styles = StyleSheet.create({ part: { gap: space.sm } })
