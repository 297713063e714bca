import { Text } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { countOf, inHours } from '@/core/format/figures'
import { useT } from '@/core/i18n/language'
import { Notice } from '@/core/ui/Notice'
import { type } from '@/core/ui/theme'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { ENQUIRY_RESPONSE_SLA_MS, isAircraftCategory, formatKes } from '@/rules'

import { ActionCard, openDayPass } from './PassCards'

type EnquiryCardsProps = { listing: Listing; canBuy: boolean }

/** How to get a place that has no times to choose from: ask, and its owner names a price. */
export const EnquiryCards = (props: EnquiryCardsProps) =>
  isAircraftCategory(props.listing.category) ? (
    <Charter capacity={props.listing.capacity} />
  ) : (
    <Venue {...props} />
  )

function Charter({ capacity }: Pick<Listing, 'capacity'>) {
  const upTo = capacity ? ` · up to ${countOf(capacity, 'passenger')}` : ''
  return (
    <Notice
      tone="amber"
      title="✈️ Charter with pilot · request a quote"
      text={`Flown by a KCAA-licensed operator’s own pilot${upTo}. Tell them your route, date and passengers; they reply with a quote (fuel, landing fees, waiting time) within ${inHours(ENQUIRY_RESPONSE_SLA_MS)}. Accept it and pay with M-Pesa.`}
    >
      <Text style={type.caption}>
        Passengers verify their ID. The operator’s own aircraft insurance covers the aircraft.
      </Text>
    </Notice>
  )
}

function Venue({ listing, canBuy }: EnquiryCardsProps) {
  const t = useT()
  const { allIn } = useRenterPrice()
  const { pricePerDay } = listing
  return (
    <>
      <Notice
        tone="violet"
        title={`🏛️ ${t('Booked by enquiry')}`}
        text={t(
          'Tell the venue about your event. They reply with a quote within 24 hours; accept it and pay with M-Pesa.',
        )}
      />
      {pricePerDay ? (
        <ActionCard
          title={t('Day pass · {price}', { price: formatKes(allIn(pricePerDay, listing)) })}
          button={t('Buy a day pass →')}
          disabled={!canBuy}
          onPress={() => openDayPass(listing)}
        >
          {t(
            'Book the whole day instantly — opening to closing. For guests, set-up or anything else, send an enquiry.',
          )}
        </ActionCard>
      ) : null}
    </>
  )
}
