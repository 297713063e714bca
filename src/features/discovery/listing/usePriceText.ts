import { formatKes, joined, priceLabel } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'

import type { HowToBook } from './howToBook'
import {
  adjustmentLabels,
  chosenTime,
  guidePrice,
  priceOfTime,
  rentsByTheDay,
  type Choice,
  type Timetable,
} from './slots'

type PriceTextProps = { table: Timetable; choice: Choice; now: number; by: HowToBook['by'] }

/** What the chosen time costs, or what to expect before there is one. */
export function usePriceText({ table, choice, now, by }: PriceTextProps) {
  const t = useT()
  const { allIn, label } = useRenterPrice()
  const { listing, isCar } = table
  const hasRules = (listing.priceRules?.length ?? 0) > 0

  const count = choice.length
  const hours = count === 1 ? t('1 hr') : t('{n} hrs', { n: count })
  const days = count === 1 ? t('1 day') : t('{n} days', { n: count })

  const time = by === 'time' ? chosenTime(table, choice, now) : null
  const priced = time && priceOfTime(table, time, choice)
  if (priced) {
    const deposit = t(listing.depositRequired === false ? 'no deposit' : '+ refundable deposit')
    return {
      price: formatKes(allIn(priced.baseCents, listing)),
      caption: joined(
        rentsByTheDay(table, choice) ? days : hours,
        adjustmentLabels(priced).join(', '),
        t('incl. ZUVO & protection fees'),
        isCar && deposit,
      ),
    }
  }

  const guide = by === 'time' ? guidePrice(table, choice, now) : null
  if (guide !== null) {
    const hint = hasRules ? 'standard rate — varies by time, pick one' : 'pick a start time'
    return {
      price: formatKes(allIn(guide, listing)),
      caption: [hours, t('incl. fees'), t(hint)].join(' · '),
    }
  }

  if (by === 'own') {
    return {
      price: priceLabel(listing),
      caption: t('Your price — renters pay ZUVO’s fees on top'),
    }
  }
  return {
    price: label(listing),
    caption: joined(t('incl. fees'), hasRules && t('varies by time — pick one')),
  }
}
