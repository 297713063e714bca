import { router } from 'expo-router'
import { useRef, useState, type RefObject } from 'react'
import { StyleSheet, Text, View, type ScrollView, type ViewProps } from 'react-native'

import { useAuth } from '@/core/session/AuthProvider'
import { space, type } from '@/core/ui/theme'
import { CancellationCard } from '@/entities/booking/CancellationCard'

import { ListingPage } from '../ListingPage'
import { OwnPlace } from '../OwnPlace'
import { PlacePicker } from './PlacePicker'
import { ServiceBar } from './ServiceBar'
import { ServiceMenu } from './ServiceMenu'
import { StartPicker } from './StartPicker'
import { useServiceChoice } from './useServiceChoice'
import { WhereCard } from './WhereCard'
import type { ServiceListing } from './whereItHappens'

type ServiceScreenProps = {
  l: ServiceListing
  /** It is the person's own page. */
  mine: boolean
}

/** Somebody who offers services: what they do, and how to have it done at a place and time. */
export function ServiceScreen({ l, mine }: ServiceScreenProps) {
  const { status } = useAuth()
  const choice = useServiceChoice(l, mine)
  const { item, missing } = choice

  const page = useRef<ScrollView>(null)
  const menuAt = useRef(0)
  const placeAt = useRef(0)
  /** Below the top of the place. */
  const timesAt = useRef(0)
  const [wantedToBook, setWantedToBook] = useState(false)
  const showMissing = () => {
    setWantedToBook(true)
    // At the provider's the times follow at once on the choice of the place, and both are seen.
    const isFurtherDown = missing === 'time' && choice.atHome
    const place = placeAt.current + (isFurtherDown ? timesAt.current : 0)
    page.current?.scrollTo({ y: missing === 'service' ? menuAt.current : place })
  }

  return (
    <ListingPage
      listing={l}
      mine={mine}
      scroll={page}
      foot={
        <ServiceBar
          l={l}
          mine={mine}
          choice={choice}
          tellsMissing={wantedToBook}
          onMissing={showMissing}
          // Back from the booking, nobody is told to choose once more.
          onBook={() => setWantedToBook(false)}
        />
      }
    >
      <WhereCard l={l} />
      <Noted topRef={menuAt}>
        <ServiceMenu service={l.service} chosen={item} onPick={choice.pickItem} />
      </Noted>
      <CancellationCard terms={l} />
      {mine ? (
        <OwnPlace
          icon="✂️"
          title="This is your page"
          text="This is how customers see it. Change your menu, where you work and travel from your owner dashboard."
          button="Manage services →"
          onPress={() => router.push({ pathname: '/owner/services/[id]', params: { id: l.id } })}
        />
      ) : !item ? (
        <Text style={type.bodyS}>Pick a service to see free times.</Text>
      ) : !choice.places.shop && !choice.places.home ? (
        <Text style={type.bodyS}>This service can’t be booked right now. Pick another one.</Text>
      ) : (
        <Noted topRef={placeAt} style={styles.picker}>
          <PlacePicker service={l.service} choice={choice} />
          <Noted topRef={timesAt} style={styles.when}>
            <StartPicker choice={choice} />
            {status === 'signed_out' ? <Text style={type.bodyS}>Sign in to book.</Text> : null}
          </Noted>
        </Noted>
      )}
    </ListingPage>
  )
}

type NotedProps = ViewProps & { topRef: RefObject<number> }

/** Remembers how far down it stands, for the page to scroll there. */
const Noted = ({ topRef, ...view }: NotedProps) => (
  <View
    {...view}
    onLayout={({ nativeEvent }) => {
      topRef.current = nativeEvent.layout.y
    }}
  />
)

const styles = StyleSheet.create({
  picker: { gap: space.xl },
  when: { gap: space.md },
})
