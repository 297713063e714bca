import { router, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { ErrorForPeople } from '@/core/errorForPeople'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { colors, font, space, type } from '@/core/ui/theme'
import {
  SUPPORT_MESSAGE_MAX,
  SUPPORT_TOPIC_ICON,
  SUPPORT_TOPIC_LABEL,
  SUPPORT_TOPICS,
  type SupportTopic,
} from '@/rules'

import { useAskZuvo } from './useAskZuvo'

type Params = { topic?: string; bookingId?: string; bookingTitle?: string; message?: string }

const startOf = ({ topic, message }: Params) => ({
  topic: SUPPORT_TOPICS.find((known) => known === topic),
  message: message ?? '',
})

/** Asks the people of ZUVO something, maybe about a booking. What is typed is kept until it is sent. */
export function NewRequest() {
  const params = useLocalSearchParams<Params>()
  const [start] = useState(() => startOf(params))
  const { topic: firstTopic, message: firstWords } = start
  const about = { topic: firstTopic, bookingId: params.bookingId ?? null, message: firstWords }
  const form = `request ${JSON.stringify(about)}` as const
  const [{ topic, message }, edit] = useKeptForm(form, start)
  // Holds for this visit: whoever opens it from a booking again asks about that.
  const [bookingId, setBookingId] = useState(params.bookingId)
  const askZuvo = useAskZuvo(form)
  const { run, busy, error } = useAction()
  const whenInFront = useWhenInFront()

  const send = () =>
    run(async () => {
      if (!topic) throw new ErrorForPeople('Pick what it’s about.')
      const id = await askZuvo({ topic, message, ...(bookingId && { booking_id: bookingId }) })
      await forgetForm(form)
      whenInFront(() => router.replace({ pathname: '/help/ticket/[id]', params: { id } }))
    })

  return (
    <BarPage>
      {/* With a topic, only the words are missing. */}
      <BarContent showsEnd={topic !== undefined} locked={busy}>
        <Topics chosen={topic} onChoose={(chosen) => edit({ topic: chosen })} />
        {bookingId ? (
          <Card style={styles.booking}>
            <Caption>ABOUT THIS BOOKING</Caption>
            <Text style={type.title}>{params.bookingTitle || 'Your booking'}</Text>
            <Button
              variant="text"
              title="Not about a booking"
              onPress={() => setBookingId(undefined)}
              style={styles.drop}
            />
          </Card>
        ) : null}
        {topic === 'safety' ? (
          <Text style={styles.danger}>
            In danger right now? Call 999 or 112 first — then tell us here.
          </Text>
        ) : null}
        <Field
          multiline
          label="Tell us what happened"
          placeholder="The more detail, the faster we can help — what you tried, any M-Pesa code…"
          hint="A person at ZUVO reads this and replies here. You’ll get a notification."
          maxLength={SUPPORT_MESSAGE_MAX}
          value={message}
          onChangeText={(text) => edit({ message: text })}
          style={styles.message}
        />
      </BarContent>
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Button
          title="Send to ZUVO support"
          loading={busy}
          disabled={message.trim().length < 2}
          onPress={() => void send()}
        />
      </BottomBar>
    </BarPage>
  )
}

type TopicsProps = { chosen?: SupportTopic; onChoose: (topic: SupportTopic) => void }

const Topics = ({ chosen, onChoose }: TopicsProps) => (
  <View style={styles.topics}>
    <Heading size="h2">What’s it about?</Heading>
    <View style={styles.chips}>
      {SUPPORT_TOPICS.map((topic) => (
        <Chip
          key={topic}
          label={`${SUPPORT_TOPIC_ICON[topic]} ${SUPPORT_TOPIC_LABEL[topic]}`}
          selected={topic === chosen}
          onPress={() => onChoose(topic)}
        />
      ))}
    </View>
  </View>
)

const styles = StyleSheet.create({
  topics: { gap: space.md },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  booking: { gap: space.xs },
  drop: { alignSelf: 'flex-start', paddingHorizontal: 0 },
  danger: { ...type.bodyS, fontFamily: font.semibold, color: colors.error },
  message: { height: 160 },
})
