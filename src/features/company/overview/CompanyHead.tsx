import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { CompanyAccount } from '@/core/api/records/company'
import { Heading } from '@/core/ui/Heading'
import { Notice } from '@/core/ui/Notice'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { COMPANY_ROLE_LABEL } from '@/rules'

export function CompanyHead({ company }: { company: CompanyAccount }) {
  const { name, ref, handle, status, myRole } = company
  return (
    <View>
      <Text
        style={styles.role}
      >{`${(COMPANY_ROLE_LABEL[myRole] ?? myRole).toUpperCase()} · REF ${ref}`}</Text>
      <Heading size="h1">{`🏢 ${name}`}</Heading>
      {handle && status === 'active' ? (
        <Pressable
          role="link"
          hitSlop={12}
          onPress={() => router.push({ pathname: '/c/[handle]', params: { handle } })}
        >
          <Prose style={styles.link}>{`@${handle} · public page ›`}</Prose>
        </Pressable>
      ) : null}
    </View>
  )
}

/** Why the company can’t pay for anything now. */
export function ReviewCard({ company: { status, reviewNote } }: { company: CompanyAccount }) {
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
  role: type.capitals,
  link: { ...type.label, color: colors.forestLight, marginTop: space.xs },
})
