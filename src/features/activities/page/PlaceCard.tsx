/*
 * Builds the card that tells a visitor where an activity happens. Two fields steer it separately:
 * a latitude that is not null brings the 📍 line, the end point and the map button, while any
 * attendance other than in person adds OnlineLink underneath. A hybrid activity with a latitude
 * therefore shows both halves.
 */
import { StyleSheet, Text } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { openTypedLink } from '@/core/device/links'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'

import { openMap } from './EventFacts'

/**
 * Kinds without an entry here fall back to the adventure wording where this is read.
 */
const HEADING = { event: 'Venue', class: 'Where', adventure: 'Meeting point' }

/** Where to go, or how to be there from home. */
export function PlaceCard({ a }: { a: Adventure }) {
  const { attendance, meetingPoint, latitude, endPoint, kind } = a
  // Used only when latitude is null. A meeting point of "Zoom" reads "On Zoom"; a missing one, or
  // the bare word "Online", leaves null and the card says "Join from anywhere".
  const platform = meetingPoint && meetingPoint !== 'Online' ? `On ${meetingPoint}` : null
  return (
    <Card style={styles.card}>
      <Heading>
        {attendance === 'online' ? '🌐 Online' : (HEADING[kind] ?? HEADING.adventure)}
      </Heading>
      {latitude === null ? (
        <Text style={type.body}>{platform ?? 'Join from anywhere'}</Text>
      ) : (
        <>
          <Prose style={type.body}>
            {`📍 ${meetingPoint}${attendance === 'hybrid' ? ' · or join online' : ''}`}
          </Prose>
          {endPoint ? <Text style={type.body}>{`🏁 Ends at ${endPoint}`}</Text> : null}
          <Button
            variant="text"
            title="Open in Maps"
            onPress={() => openMap(a)}
            style={styles.link}
          />
        </>
      )}
      {attendance === 'in_person' ? null : <OnlineLink a={a} />}
    </Card>
  )
}

/**
 * Without a URL the text depends on ticketing.
 */
function OnlineLink({ a: { onlineUrl, ticketing } }: { a: Adventure }) {
  if (onlineUrl) {
    return (
      <Button
        variant="secondary"
        title="🌐 Open the online link"
        onPress={() => void openTypedLink(onlineUrl).catch(() => {})}
      />
    )
  }
  return (
    <Text style={type.caption}>
      {ticketing
        ? 'The link is shared with ticket holders in their ticket.'
        : 'Follow the organiser for the link.'}
    </Text>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  link: { alignSelf: 'flex-start', paddingHorizontal: 0 },
})
