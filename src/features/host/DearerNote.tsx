import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { OFFER_HONEST_PRICE_DAYS } from '@/rules'

/** What a host should know before a price goes up. */
export const DearerNote = () => (
  <Live>
    <Prose style={[type.note, { color: colors.amber }]}>
      {`Raising a price ends your offers and deals here. New ones can start ${OFFER_HONEST_PRICE_DAYS} days later.`}
    </Prose>
  </Live>
)
