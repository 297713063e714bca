import type { ComponentProps } from 'react'

import { AmountField } from '@/core/ui/AmountField'
import { Fields } from '@/core/ui/Fields'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { type ListingCategory, MEMBERSHIP_DAYS, placeNoun } from '@/rules'

/** What places are paid for by, as it is typed. A night and a day pass are days, too. */
type Prices = { hourly: string; daily: string; monthly: string }

type PriceProps = {
  prices: Prices
  change: (part: Partial<Prices>) => void
}

type PriceFieldProps = PriceProps & { per: keyof Prices } & Omit<
    ComponentProps<typeof AmountField>,
    'value' | 'onChangeText'
  >

export const PriceField = ({ per, prices, change, ...field }: PriceFieldProps) => (
  <AmountField {...field} value={prices[per]} onChangeText={(text) => change({ [per]: text })} />
)

export const ABOUT_VENUE_PRICES =
  'The hourly price is a guide for quotes. With a day price, renters can book a whole open day instantly (a day pass) at that price; everything else comes as an enquiry.'

type MembershipPriceProps = PriceProps & {
  category: ListingCategory
  placeholder: string
  /** What else members should know. */
  more?: string
}

/** For places that are held for whoever has them for a month. */
export function MembershipPrice({ category, more, ...field }: MembershipPriceProps) {
  const noun = placeNoun(category, 1)
  return (
    <Fields>
      <PriceField {...field} per="monthly" label={`Monthly membership, per ${noun} (optional)`} />
      <Prose style={type.caption}>
        {[
          `${MEMBERSHIP_DAYS} days from the day the renter chooses. The ${noun} is theirs for the month — it’s held, so it isn’t sold by the hour or day in that time.`,
          more,
          'Leave empty to not sell memberships.',
        ]
          .filter(Boolean)
          .join(' ')}
      </Prose>
    </Fields>
  )
}
