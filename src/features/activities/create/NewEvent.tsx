import { StyleSheet, Text } from 'react-native'

import { BarContent, BarPage } from '@/core/ui/BarPage'
import { PolicyChoice } from '@/core/ui/PolicyChoice'
import { type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { EVENT_COLOR } from '@/entities/activity/looks'

import {
  bodyOfEvent,
  newEvent,
  problemOfEvent,
  sellsTickets,
  takesContributions,
  type EventDraft,
} from './eventDraft'
import { EventCause, EventPlace, EventTickets, EventTime, EventWords } from './EventFields'
import { PublishBar } from './PublishBar'
import { useNewActivity } from './useNewActivity'

function afterwards(draft: EventDraft): string {
  const takesMoney = sellsTickets(draft) || takesContributions(draft)
  return [
    takesMoney && 'Selling tickets or taking contributions needs a verified ID.',
    !draft.ticketing
      ? 'Share the event link so people can give.'
      : draft.attendance === 'online'
        ? 'Ticket holders get the online link in their ticket.'
        : 'You scan tickets at the door from the event page.',
  ]
    .filter(Boolean)
    .join(' ')
}

/** Publishes an event: with tickets of one or more types, for a cause, or both. */
export function NewEvent() {
  const { draft, change, publish, publishing } = useNewActivity('event', newEvent)
  const now = useNow(60_000)
  const parts = { draft, change }
  return (
    <BarPage>
      <BarContent locked={publishing.busy}>
        <EventWords {...parts} />
        <EventTime {...parts} now={now} />
        <EventPlace {...parts} />
        <EventTickets {...parts} now={now} />
        <EventCause {...parts} />
        {sellsTickets(draft) ? (
          <PolicyChoice
            title="Cancellation policy (for paid tickets)"
            color={EVENT_COLOR}
            value={draft.policy}
            onChange={(policy) => change({ policy })}
          />
        ) : null}
        <Text style={styles.afterwards}>{afterwards(draft)}</Text>
      </BarContent>
      <PublishBar
        title="Publish event"
        problem={problemOfEvent(draft, now)}
        publishing={publishing}
        onPress={() => void publish(bodyOfEvent(draft))}
      />
    </BarPage>
  )
}

const styles = StyleSheet.create({
  afterwards: { ...type.caption, textAlign: 'center' },
})
