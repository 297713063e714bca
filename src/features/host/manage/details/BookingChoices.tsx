import { countOf } from '@/core/format/figures'
import { Choices } from '@/core/ui/Choices'
import {
  capacityLabel,
  defaultNoticeMinutes,
  groupOf,
  NOTICE_OPTIONS_MIN,
  noticeLabel,
  type ListingCategory,
} from '@/rules'

import type { DetailPartProps } from './DetailPrices'
import { CountField } from './PassFields'

const MINIMUM_HOURS = [1, 2, 3, 4]

export const MinimumHours = ({ details, change }: DetailPartProps) => (
  <Choices
    label="Minimum booking"
    values={MINIMUM_HOURS}
    labelOf={(hours) => countOf(hours, 'hr')}
    selected={details.minimumHours}
    onPick={(minimumHours) => change({ minimumHours })}
  />
)

export const Capacity = ({ listing: { category }, details, change }: DetailPartProps) => (
  <CountField
    label={capacityLabel(category)}
    hint={
      groupOf(category) === 'services'
        ? 'Chairs / staff: appointments at the same time'
        : 'How many renters can book the same hour'
    }
    value={details.capacity}
    onChangeText={(capacity) => change({ capacity })}
  />
)

function aboutNotice(category: ListingCategory, notice: number): string {
  const usual = defaultNoticeMinutes(category)
  const rule = notice
    ? `People must book at least ${noticeLabel(notice)} before the start.`
    : 'People can book right now when it’s free. You get an urgent alert (and a text) for bookings starting within the hour, so be ready to let them in.'
  if (notice === usual) return rule
  return `${rule} Usual for this kind of listing: ${usual ? noticeLabel(usual) : 'none'}.`
}

export const BookingNotice = ({ listing: { category }, details, change }: DetailPartProps) => (
  <Choices
    label="Booking notice"
    values={NOTICE_OPTIONS_MIN}
    labelOf={(minutes) => (minutes ? noticeLabel(minutes) : 'None')}
    selected={details.notice}
    onPick={(notice) => change({ notice })}
    caption={aboutNotice(category, details.notice)}
  />
)
