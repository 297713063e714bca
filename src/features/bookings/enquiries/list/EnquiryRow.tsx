import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import type { EnquiryListItem } from '@/core/api/records/enquiry'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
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
      <Prose style={type.bodyS}>{summary}</Prose>
      {quote ? <Prose style={type.label}>{quote}</Prose> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.xs, marginBottom: space.md },
  urgent: { borderWidth: 1, borderColor: colors.warning },
  caption: type.capitals,
})
