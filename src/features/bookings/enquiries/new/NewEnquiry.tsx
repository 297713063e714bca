import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
import { Screen } from '@/core/ui/Screen'
import { space } from '@/core/ui/theme'

import { CharterRequest } from './CharterRequest'
import { useSendEnquiry } from './useSendEnquiry'
import { VenueEnquiry } from './VenueEnquiry'

type Params = { listingId: string; title?: string; charter?: string; seats?: string }

/** Asks the owner of a venue for a price, or the operator of an aircraft. */
export function NewEnquiry() {
  const { listingId, title, charter, seats } = useLocalSearchParams<Params>()
  const sending = useSendEnquiry(listingId)
  return (
    <Screen edges={['bottom']}>
      <View style={styles.form}>
        {title ? <Heading size="h1">{title}</Heading> : null}
        <Locked value={sending.busy}>
          {charter ? (
            <CharterRequest listingId={listingId} seats={Number(seats) || 1} sending={sending} />
          ) : (
            <VenueEnquiry listingId={listingId} sending={sending} />
          )}
        </Locked>
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({ form: { gap: space.lg } })
