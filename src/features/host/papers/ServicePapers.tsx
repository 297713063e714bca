import { StyleSheet, Text, View } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { space, type } from '@/core/ui/theme'
import { Papers } from '@/entities/listing/Papers'
import { SERVICE_DOCUMENT_LABEL, SERVICE_REQUIRED_DOCUMENTS, type ListingCategory } from '@/rules'

/** The papers that a provider needs to go live, where there are any. */
export function ServicePapers({
  listingId,
  category,
}: {
  listingId: string
  category: ListingCategory
}) {
  const kinds = SERVICE_REQUIRED_DOCUMENTS[category] ?? []
  if (kinds.length === 0) return null
  return (
    <View style={styles.papers}>
      <Heading size="h2">Papers ZUVO checks</Heading>
      <Text style={type.bodyS}>
        A clear photo of each. Only you and ZUVO see them; your page goes live once they’re
        accepted.
      </Text>
      <Papers
        listingId={listingId}
        papers={kinds.map((kind) => ({ kind, label: SERVICE_DOCUMENT_LABEL[kind] }))}
      />
    </View>
  )
}

const styles = StyleSheet.create({ papers: { gap: space.md } })
