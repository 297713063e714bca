import { useQuery } from '@tanstack/react-query'

import { pctLabel } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { priceLabel } from '@/core/format/prices'
import { useT } from '@/core/i18n/language'
import { liveCampaignsQuery } from '@/entities/campaign/queries'
import { offerName } from '@/entities/listing/offerName'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { formatKes } from '@/rules'

import type { HowToBook } from './howToBook'
import { guidePrice, priceOfTime, type TimePrice } from './prices'
import { chosenTime, rentsByTheDay, type Choice, type Timetable } from './slots'

type PriceTextProps = { table: Timetable; choice: Choice; now: number; by: HowToBook['by'] }

/** What the chosen time costs, or what to expect before there is one. */
export function usePriceText({ table, choice, now, by }: PriceTextProps) {
  const t = useT()
  const { label } = useRenterPrice()
  const { listing, isCar } = table
  const { priceOf, reasonsOf } = useTimePrice(table)
  const hasRules = (listing.priceRules?.length ?? 0) > 0

  const count = choice.length
  const hours = count === 1 ? t('1 hr') : t('{n} hrs', { n: count })
  const days = count === 1 ? t('1 day') : t('{n} days', { n: count })

  const time = by === 'time' ? chosenTime(table, choice, now) : null
  const priced = time && priceOfTime(table, time, choice, now)
  if (priced) {
    const deposit = t(listing.depositRequired === false ? 'no deposit' : '+ refundable deposit')
    return {
      price: priceOf(priced),
      caption: joined(
        rentsByTheDay(table, choice) ? days : hours,
        reasonsOf(priced),
        t('incl. ZUVO & protection fees'),
        isCar && deposit,
      ),
    }
  }

  const guide = by === 'time' ? guidePrice(table, choice, now) : null
  if (guide) {
    const hint = hasRules ? 'standard rate — varies by time, pick one' : 'pick a start time'
    return {
      price: priceOf(guide),
      caption: joined(hours, reasonsOf(guide), t('incl. fees'), t(hint)),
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
    caption: joined(t('incl. fees'), by === 'time' && hasRules && t('varies by time — pick one')),
  }
}

/** The price of a time in words, as the review of its booking will have it. */
function useTimePrice({ listing }: Timetable) {
  const t = useT()
  const { allIn } = useRenterPrice()
  const { data: campaigns } = useQuery({
    ...liveCampaignsQuery,
    enabled: listing.offers.some(({ campaign }) => campaign),
  })
  return {
    priceOf: ({ baseCents, offer }: TimePrice) => {
      const campaign = campaigns?.find(({ name }) => name === offer?.campaign?.name)
      return formatKes(allIn(baseCents, listing, campaign?.feeCutBps))
    },
    reasonsOf: ({ reasons, offer }: TimePrice) => {
      const name = offer && (offer.campaign?.name ?? t(offerName(offer.kind)))
      return [...reasons, ...(offer ? [`${name} ${pctLabel(-offer.percent * 100)}`] : [])].join(
        ', ',
      )
    },
  }
}
