import { useQuery } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { CompanyAccount } from '@/core/api/records/company'
import { Heading } from '@/core/ui/Heading'
import { KeyboardView } from '@/core/ui/KeyboardView'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { Pressable } from '@/core/ui/Pressable'
import { Screen } from '@/core/ui/Screen'
import { colors, font, space, type } from '@/core/ui/theme'
import { companyQuery, myCompaniesQuery } from '@/entities/company/queries'
import { COMPANY_ROLE_LABEL } from '@/rules'

import { MyLimits } from './MyLimits'

/** A company as one of its people sees it: how it stands with ZUVO, and what they may spend. */
export function Company() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const company = useQuery(companyQuery(id))
  const { data: memberships = [] } = useQuery(myCompaniesQuery)
  const mine = memberships.find((one) => one.company.id === id && one.status === 'active')

  return (
    <KeyboardView>
      <Screen edges={['bottom']} background={colors.page}>
        <LoadState query={company}>
          {(account) => (
            <View style={styles.sections}>
              <Stack.Screen options={{ title: account.name }} />
              <CompanyHead company={account} />
              {account.status === 'active' ? null : <ReviewCard company={account} />}
              {mine ? <MyLimits membership={mine} companyName={account.name} /> : null}
              {/* Here relatives and own spending will stand, then the tabs that run the company. */}
            </View>
          )}
        </LoadState>
      </Screen>
    </KeyboardView>
  )
}

function CompanyHead({ company }: { company: CompanyAccount }) {
  const { name, ref, handle, status, myRole } = company
  return (
    <View>
      <Text style={styles.role}>{`${COMPANY_ROLE_LABEL[myRole].toUpperCase()} · REF ${ref}`}</Text>
      <Heading size="h1">{`🏢 ${name}`}</Heading>
      {handle && status === 'active' ? (
        <Pressable
          role="link"
          hitSlop={12}
          onPress={() => router.push({ pathname: '/c/[handle]', params: { handle } })}
        >
          <Text style={styles.link}>{`@${handle} · public page ›`}</Text>
        </Pressable>
      ) : null}
    </View>
  )
}

/** Why the company can’t pay for anything now. */
function ReviewCard({ company: { status, reviewNote } }: { company: CompanyAccount }) {
  const note = reviewNote || 'Contact ZUVO support.'
  const [title, body] =
    status === 'pending'
      ? [
          'ZUVO is checking this company',
          'Usually within a day. You can invite people now; top-ups and company payments start once it’s approved.',
        ]
      : [status === 'rejected' ? 'Not approved yet' : 'Paused by ZUVO', note]
  return <Notice tone="amber" title={title} text={body} />
}

const styles = StyleSheet.create({
  sections: { gap: space.lg },
  role: { ...type.caption, fontFamily: font.bold, letterSpacing: 0.5 },
  link: { ...type.label, color: colors.forestLight, marginTop: space.xs },
})
