import { Text } from 'react-native'

import { API_ORIGIN } from '@/core/api/config'
import type { StaySettings } from '@/core/api/records/staySettings'
import { dateAndTime } from '@/core/format/dates'
import { inMinutes } from '@/core/format/figures'
import { Field } from '@/core/ui/Field'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { CALENDAR_READ_EVERY_MS, MINUTE_MS, STAY_SYNCED_MIN_ADVANCE_DAYS } from '@/rules'

import { CopyLink } from '../calendars/CopyLink'
import { FormPart, type StayPartProps } from './FormPart'

function aboutSync(ical?: StaySettings['ical']): string {
  if (ical?.error) return `Last sync failed: ${ical.error}`
  return ical?.syncedAt
    ? `Synced ${dateAndTime(ical.syncedAt)} · every ${CALENDAR_READ_EVERY_MS / MINUTE_MS} min`
    : `We read it every ${inMinutes(CALENDAR_READ_EVERY_MS)} and block those nights here.`
}

type StayCalendarProps = StayPartProps & { saved: StaySettings | null }

/** Keeps nights from being let twice, here and on another site. */
export const StayCalendar = ({ form, change, saved }: StayCalendarProps) => (
  <FormPart
    title="Calendar sync"
    note="Listed on Airbnb or Booking.com too? Sync both ways so nobody books the same night twice."
  >
    <Field
      label="Your Airbnb / Booking.com calendar link"
      placeholder="https://www.airbnb.com/calendar/ical/…"
      hint={aboutSync(saved?.ical)}
      autoCapitalize="none"
      autoCorrect={false}
      keyboardType="url"
      value={form.calendarLink}
      onChangeText={(calendarLink) => change({ calendarLink })}
    />
    {saved ? (
      <>
        <Text style={type.bodyS}>
          Add this link to Airbnb / Booking.com (“Import calendar”) so ZUVO bookings block those
          nights there:
        </Text>
        <CopyLink url={API_ORIGIN + saved.ical.exportPath} lines={2} />
        <Prose style={type.caption}>
          {`With sync on, guests book at least ${STAY_SYNCED_MIN_ADVANCE_DAYS} days ahead (other platforms read calendars only every few hours).`}
        </Prose>
      </>
    ) : null}
  </FormPart>
)
