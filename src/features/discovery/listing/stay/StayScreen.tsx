import { router, useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'
import { StyleSheet, View, type ScrollView } from 'react-native'

import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { CancellationCard } from '@/entities/booking/CancellationCard'

import { ListingPage } from '../ListingPage'
import { OwnPlace } from '../OwnPlace'
import type { StayListing } from './nights'
import { StayBar } from './StayBar'
import { rulesOf, stayFacts, termsOf } from './stayFacts'
import { StayPicker } from './StayPicker'
import { useStayChoice } from './useStayChoice'

type StayScreenProps = {
  l: StayListing
  /** It is the person's own place. */
  mine: boolean
}

/** A home that is let by the night: what it is, its rules, and what the chosen nights cost. */
export function StayScreen({ l, mine }: StayScreenProps) {
  // Whoever couldn't have the nights they wanted is led back to the dates, at that day.
  const { checkIn: wanted } = useLocalSearchParams<{ checkIn?: string }>()
  const choice = useStayChoice(l, mine)
  const page = useRef<ScrollView>(null)
  const datesAt = useRef(0)
  const showDates = () => page.current?.scrollTo({ y: datesAt.current })

  return (
    <ListingPage
      listing={l}
      mine={mine}
      scroll={page}
      foot={<StayBar l={l} mine={mine} choice={choice} onMissing={showDates} />}
    >
      <AboutStay l={l} />
      {mine ? (
        <OwnStay id={l.id} />
      ) : (
        <View
          onLayout={({ nativeEvent }) => {
            const isFirst = datesAt.current === 0
            datesAt.current = nativeEvent.layout.y
            if (isFirst && wanted) showDates()
          }}
        >
          <StayPicker stay={l.stay} choice={choice} opensAt={wanted} />
        </View>
      )}
    </ListingPage>
  )
}

function AboutStay({ l }: { l: StayListing }) {
  const { stay } = l
  return (
    <>
      <Card style={styles.card}>
        <Heading>The place</Heading>
        <Prose style={type.body}>{stayFacts(stay)}</Prose>
        <Lines lines={termsOf(stay)} />
      </Card>
      <Card style={styles.card}>
        <Heading>House rules</Heading>
        <Lines lines={rulesOf(stay)} />
        <Prose style={type.caption}>
          Every guest verifies their ID. No cameras inside homes on ZUVO; a Safety help button is in
          your booking during the stay.
        </Prose>
      </Card>
      <CancellationCard terms={l} />
    </>
  )
}

const Lines = ({ lines }: { lines: string[] }) =>
  lines.map((line) => (
    <Prose key={line} style={type.bodyS}>
      {line}
    </Prose>
  ))

const OwnStay = ({ id }: { id: string }) => (
  <OwnPlace
    icon="🏡"
    title="This is your stay"
    text="This is how guests see it. Change prices, rules, access details and calendar sync from your owner dashboard."
    button="Manage stay →"
    onPress={() => router.push({ pathname: '/owner/stay/[id]', params: { id } })}
  />
)

const styles = StyleSheet.create({ card: { gap: space.sm } })
