/*
 * Draws the parts of the form for an event: its words, time, place, tickets and cause. As
 * controlled parts they take the draft and send back the changed fields, and they keep nothing
 * themselves. `ticketing` steers much of it: without tickets the date becomes the day
 * contributions close, ticket types disappear, and the switch for a cause isn't needed. Problems
 * with the start and the tickets are worked out from the draft and `now` on each render and shown
 * next to their fields.
 */
import { StyleSheet, Text, View } from 'react-native'

import { dayLabel } from '@/core/format/dates'
import { percentOf, shortHours } from '@/core/format/figures'
import { AmountField } from '@/core/ui/AmountField'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, type } from '@/core/ui/theme'
import { TickBox } from '@/core/ui/TickRow'
import { EVENT_COLOR, typeIcon } from '@/entities/activity/looks'
import {
  ADVENTURE_RELEASE_AFTER_MS,
  durationLabel,
  EVENT_CATEGORIES,
  EVENT_CATEGORY_LABEL,
  EVENT_MAX_CAPACITY,
  EVENT_ORGANISER_FEE_BPS,
  withCommas,
} from '@/rules'

import { isGoodLink, LINK_MAX, STORY_MAX, TITLE_MAX } from '../texts'
import { TierEditor } from '../tiers/TierEditor'
import { takesContributions, ticketProblem, type EventDraft } from './eventDraft'
import { PlaceFields } from './PlaceFields'
import { readCount, startProblem } from './reading'
import { DayChoice, TimeChoice } from './StartChoice'

/**
 * As only changed fields are sent, the rest of the draft has to be kept by whoever passes
 * `change`.
 */
type PartProps = { draft: EventDraft; change: (part: Partial<EventDraft>) => void }

/**
 * The chosen category is stored as the draft's `type`, and the same value picks both its icon and
 * its label.
 */
export const EventWords = ({ draft, change }: PartProps) => (
  <>
    <Choices
      label="What kind of event?"
      sideways
      values={EVENT_CATEGORIES}
      labelOf={(category) => `${typeIcon(category)} ${EVENT_CATEGORY_LABEL[category]}`}
      selected={draft.type}
      onPick={(category) => change({ type: category })}
      color={EVENT_COLOR}
    />
    <Fields>
      <Field
        label="Title"
        placeholder="e.g. Mango Street Band tribute night"
        maxLength={TITLE_MAX}
        value={draft.title}
        onChangeText={(title) => change({ title })}
      />
      <Field
        label="Description"
        placeholder="Line-up, programme, dress code, who it’s for…"
        multiline
        maxLength={STORY_MAX}
        value={draft.description}
        onChangeText={(description) => change({ description })}
      />
    </Fields>
  </>
)

/**
 * Numbers of days, handed to `DayChoice`; here they begin with 1.
 */
const DAYS_AHEAD = [1, 2, 3, 5, 7, 14, 21, 30, 45, 60]
/**
 * Two spreads make one flat list from 08:00 to 22:00, in which 11:00, 13:00 and 15:00 are left
 * out.
 */
const TIMES = [
  ...['08:00', '09:00', '10:00', '12:00', '14:00', '16:00'],
  ...['17:00', '18:00', '19:00', '20:00', '21:00', '22:00'],
]
/**
 * In minutes: 120 is two hours, 1440 a whole day and 4320 three days, for events that run over a
 * weekend.
 */
const LENGTHS = [120, 180, 240, 300, 360, 480, 720, 1440, 2880, 4320]

/**
 * An event without tickets uses the same date and time fields, but there they say when giving
 * ends, so only the heading changes. The sentence under the time is put together from the draft
 * and follows each choice at once.
 */
export const EventTime = ({ draft, change, now }: PartProps & { now: number }) => (
  <>
    <View style={styles.block}>
      <Heading size="label">{draft.ticketing ? 'When' : 'Contributions close'}</Heading>
      <DayChoice
        days={DAYS_AHEAD}
        value={draft.date}
        onChange={(date) => change({ date })}
        color={EVENT_COLOR}
      />
      <TimeChoice
        times={TIMES}
        value={draft.time}
        onChange={(time) => change({ time })}
        color={EVENT_COLOR}
        meaning={`${dayLabel(draft.date)} at ${draft.time}`}
        problem={startProblem(draft, now)}
      />
    </View>
    <Choices
      label="How long"
      values={LENGTHS}
      labelOf={durationLabel}
      selected={draft.minutes}
      onPick={(minutes) => change({ minutes })}
      color={EVENT_COLOR}
    />
  </>
)

/**
 * The keys are the values of `attendance` in the draft; a new way needs a label here and a place
 * in the list of choices.
 */
const WHERE = { in_person: '📍 In person', online: '🌐 Online', hybrid: '📍 + 🌐 Both' } as const

/**
 * `place` has two uses: the platform of an online event and the venue's name of any other. Text
 * typed for one therefore stands in the other field after a switch.
 */
export function EventPlace({ draft, change }: PartProps) {
  const { attendance, place, link, ticketing } = draft
  // Online shows platform and link, in person shows map and venue, and hybrid shows map, venue and
  // link. Switching changes `attendance` alone, so a pin or link already set isn't cleared by it.
  // The hint at the link depends on `ticketing`, as without tickets there is no ticket to show it
  // in.
  return (
    <>
      <Choices
        label="Where"
        values={['in_person', 'online', 'hybrid']}
        labelOf={(way) => WHERE[way]}
        selected={attendance}
        onPick={(way) => change({ attendance: way })}
        color={EVENT_COLOR}
      />
      {attendance === 'online' ? (
        <Field
          label="Platform (optional)"
          placeholder="e.g. Zoom, YouTube Live, Google Meet"
          maxLength={200}
          value={place}
          onChangeText={(name) => change({ place: name })}
        />
      ) : (
        <PlaceFields
          title="Venue — tap the map to drop the pin"
          span={0.25}
          pin={draft.pin}
          onPin={(pin) => change({ pin })}
          label="Venue name"
          placeholder="e.g. Old Mill Grounds, Langata"
          place={place}
          onPlace={(name) => change({ place: name })}
        />
      )}
      {attendance === 'in_person' ? null : (
        <Field
          label="Online link (optional now)"
          placeholder="https://meet.example.com/abc…"
          keyboardType="url"
          autoCapitalize="none"
          autoCorrect={false}
          maxLength={LINK_MAX}
          error={isGoodLink(link) ? undefined : 'Use a full https:// link.'}
          hint={
            ticketing
              ? 'Only people with a ticket see it (in their ticket). You can add or change it later.'
              : 'You can add it later from the event page.'
          }
          value={link}
          onChangeText={(url) => change({ link: url })}
        />
      )}
    </>
  )
}

/**
 * Worked out once, because the texts on tickets and on contributions both name this share.
 */
const FEE = percentOf(EVENT_ORGANISER_FEE_BPS)
/**
 * These labels are also the values of the choice: picking one is compared with `SELL` to set
 * `ticketing`. They have to differ from each other, but can be reworded here without touching the
 * draft.
 */
const [SELL, COLLECT] = ['🎟️ Sell / give tickets', '🤝 Contributions only']

/**
 * Picking a way sets only `ticketing`. Capacity and ticket types aren't cleared, so they are there
 * again when someone goes back to selling.
 */
export function EventTickets({ draft, change, now }: PartProps & { now: number }) {
  const { ticketing, capacity, tiers } = draft
  // Worked out on each render, but shown only below the ticket types, so it stays out of sight for
  // an event that just collects.
  const problem = ticketProblem(draft, now)
  // The capacity error starts above the limit, not at it, and the field takes four digits at most.
  // The caption appears only without tickets, where it explains the check beforehand and when the
  // money is paid out.
  return (
    <>
      <Choices
        label="Tickets"
        values={[SELL, COLLECT]}
        labelOf={(way) => way}
        selected={ticketing ? SELL : COLLECT}
        onPick={(way) => change({ ticketing: way === SELL })}
        color={EVENT_COLOR}
        caption={
          ticketing
            ? undefined
            : `No tickets — people just give (an online harambee or fundraiser). ZUVO checks it before it goes live, usually within a few hours. The date above is when contributions close; you’re paid ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after.`
        }
      />
      {ticketing ? (
        <View style={styles.block}>
          <Field
            label="How many people can come"
            keyboardType="number-pad"
            maxLength={4}
            hint="All ticket types together can’t be more than this."
            error={
              readCount(capacity) > EVENT_MAX_CAPACITY
                ? `Up to ${withCommas(EVENT_MAX_CAPACITY)}.`
                : undefined
            }
            value={capacity}
            onChangeText={(text) => change({ capacity: text })}
          />
          <Heading size="label">Ticket types</Heading>
          <Text style={type.caption}>
            {`Different prices for the same event — e.g. Regular, VIP, Gold, or an early-bird price. Price 0 = free ticket. Buyers pay exactly your price; ZUVO keeps ${FEE} when you’re paid out.`}
          </Text>
          <TierEditor tiers={tiers} onChange={(next) => change({ tiers: next })} />
          {problem ? <Text style={styles.problem}>{problem}</Text> : null}
        </View>
      ) : null}
    </>
  )
}

/**
 * The switch is drawn only beside tickets, where giving is an extra; without them giving is what
 * the event is for. The goal therefore asks `takesContributions` and not `collecting`, which
 * someone without tickets has no switch for. The whole card is pressed, and the tick box in it
 * merely shows the state.
 */
export const EventCause = ({ draft, change }: PartProps) => (
  <>
    {draft.ticketing ? (
      <Pressable
        role="switch"
        aria-checked={draft.collecting}
        repeats
        onPress={() => change({ collecting: !draft.collecting })}
        style={[styles.cause, draft.collecting && styles.causeOn]}
      >
        <TickBox on={draft.collecting} />
        <View style={styles.causeWords}>
          <Text style={type.title}>🤝 Accept contributions for a cause</Text>
          <Prose style={type.caption}>
            {`Harambees, fundraisers, church projects — people give any amount, no fees added. ZUVO checks every fundraiser before it takes money (usually within a few hours). Paid to you ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after the event, less ZUVO’s ${FEE}; refunded if it’s cancelled.`}
          </Prose>
        </View>
      </Pressable>
    ) : null}
    {takesContributions(draft) ? (
      <AmountField
        label="Goal (KES, optional)"
        placeholder="e.g. 250000"
        maxLength={9}
        hint="Shows a progress bar on the event page."
        value={draft.goal}
        onChangeText={(goal) => change({ goal })}
      />
    ) : null}
  </>
)

/**
 * `causeOn` is laid over `cause` and changes the border's colour alone, so the card keeps its size
 * when switched. `flex: 1` on the words makes them wrap beside the tick box and not run past the
 * edge.
 */
const styles = StyleSheet.create({
  block: { gap: space.md },
  problem: { ...type.caption, color: colors.amber },
  cause: {
    flexDirection: 'row',
    gap: space.md,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  causeOn: { borderColor: EVENT_COLOR },
  causeWords: { flex: 1, gap: space.xs },
})
