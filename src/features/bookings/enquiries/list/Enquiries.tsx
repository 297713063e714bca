import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { StyleSheet } from 'react-native'

import type { EnquiryListItem } from '@/core/api/records/enquiry'
import { inHours } from '@/core/format/figures'
import { longTitle } from '@/core/nav/longTitle'
import { openInTabs } from '@/core/nav/openInTabs'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { QueryList } from '@/core/ui/QueryList'
import { colors, space } from '@/core/ui/theme'
import { enquiriesQuery, type EnquirySide } from '@/entities/enquiry/queries'
import { ENQUIRY_RESPONSE_SLA_MS } from '@/rules'

import { isCharter } from '../enquiryText'
import { EnquiryRow } from './EnquiryRow'

type Params = { role?: string; listing?: string; title?: string; kind?: string }

/** What somebody has asked venues and operators for, or what they are asked for as an owner. */
export function Enquiries() {
  const { role, listing, title, kind } = useLocalSearchParams<Params>()
  const side: EnquirySide = role === 'owner' ? 'owner' : 'renter'
  const query = useQuery(enquiriesQuery(side, listing))
  const refresh = () => query.refetch({ cancelRefetch: false })
  useReloadOnFocus(refresh)

  const shown = (query.data ?? []).filter(
    (enquiry) =>
      (kind !== 'charter' && kind !== 'venue') || isCharter(enquiry) === (kind === 'charter'),
  )
  return (
    <>
      <Stack.Screen options={longTitle(headerOf(side, title, kind))} />
      <QueryList
        query={query}
        data={shown}
        keyExtractor={keyOf}
        renderItem={side === 'owner' ? ownerRow : renterRow}
        onRefresh={refresh}
        style={styles.list}
        contentContainerStyle={styles.content}
        empty={<NoEnquiries side={side} isCharter={kind === 'charter'} />}
      />
    </>
  )
}

function headerOf(side: EnquirySide, title?: string, kind?: string) {
  if (side === 'owner') return title ? `Requests · ${title}` : 'Quote requests'
  return kind === 'charter' ? 'My charter requests' : 'My venue enquiries'
}

const keyOf = ({ id }: EnquiryListItem) => id
const renterRow = ({ item }: { item: EnquiryListItem }) => (
  <EnquiryRow enquiry={item} side="renter" />
)
const ownerRow = ({ item }: { item: EnquiryListItem }) => <EnquiryRow enquiry={item} side="owner" />

const NoEnquiries = (props: { side: EnquirySide; isCharter: boolean }) => (
  <Empty
    title={props.isCharter ? 'No charter requests' : 'No enquiries'}
    body={
      props.side === 'owner'
        ? `Requests for your venues and aircraft will appear here — reply within ${inHours(ENQUIRY_RESPONSE_SLA_MS)}.`
        : props.isCharter
          ? 'Find a plane or helicopter under Cars and request a quote.'
          : 'Find a venue and send an enquiry to get a quote.'
    }
    action={
      props.side === 'renter' ? (
        <Button title="Explore" onPress={() => openInTabs('/')} />
      ) : undefined
    }
  />
)

const styles = StyleSheet.create({
  list: { backgroundColor: colors.page },
  content: { padding: space.lg },
})
