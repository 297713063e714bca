import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { EnquiryListItem } from '@/core/api/records/enquiry'
import { withWholeAmounts } from '@/core/format'
import { Card } from '@/core/ui/Card'
import { colors, space, type } from '@/core/ui/theme'
import type { EnquirySide } from '@/entities/enquiry/queries'

import { rowOf } from '../enquiryText'

type EnquiryRowProps = { enquiry: EnquiryListItem; side: EnquirySide }

export function EnquiryRow({ enquiry, side }: EnquiryRowProps) {
  const { title, caption, color, needsReply, summary, quote } = rowOf(enquiry, side)
  return (
    <Card
      style={[styles.card, needsReply && styles.urgent]}
      onPress={() => router.push({ pathname: '/enquiry/[id]', params: { id: enquiry.id } })}
    >
      <Text style={[styles.caption, { color }]}>{caption}</Text>
      <Text style={type.title}>{title}</Text>
      <Text style={type.bodyS}>{summary}</Text>
      {quote ? <Text style={type.label}>{withWholeAmounts(quote)}</Text> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.xs, marginBottom: space.md },
  urgent: { borderWidth: 1, borderColor: colors.warning },
  caption: type.capitals,
})
