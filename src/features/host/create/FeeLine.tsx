import { Text } from 'react-native'

import { formatDate } from '@/core/format/dates'
import { percentOf } from '@/core/format/figures'
import { readAmount } from '@/core/format/money'
import { useAuth } from '@/core/session/AuthProvider'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { groupOf, OWNER_PLATFORM_FEE_BPS, ownerFeeFor, formatKes } from '@/rules'

import type { Draft } from './draft'

/** What is left of a price: " (KES 2,000 → you get KES 1,900 an hour)" */
function example(price: number | null | undefined, unit: string): string {
  if (!price) return ''
  return ` (${formatKes(price)} → you get ${formatKes(price - ownerFeeFor(price))} ${unit})`
}

/** What the host gets of what is typed. */
export function FeeLine({ draft: { category, daily, hourly } }: { draft: Draft }) {
  const { me } = useAuth()
  const now = useNow(60_000)
  const group = groupOf(category)
  if (group === 'services' || group === 'aircraft') return null
  const waivedUntil = me?.owner_fee_waived_until
  if (waivedUntil && Date.parse(waivedUntil) > now) {
    return (
      <Prose style={[type.bodyS, { color: colors.good }]}>
        {`🎉 Early partner: no ZUVO owner fee until ${formatDate(waivedUntil)} — you get your full price. Renters pay ZUVO’s fee on top.`}
      </Prose>
    )
  }
  const isStay = group === 'stays'
  const net = isStay
    ? example(readAmount(daily), 'a night')
    : example(readAmount(hourly), 'an hour')
  return (
    <Text style={type.bodyS}>
      {`You receive your price less ZUVO’s ${percentOf(OWNER_PLATFORM_FEE_BPS)}${net}. ${isStay ? 'Guests' : 'Renters'} pay the rest of ZUVO’s fee on top.`}
    </Text>
  )
}
