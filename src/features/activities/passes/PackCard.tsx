/*
 * Shows a pack of classes to whoever looks at a weekly activity. Hosts get the settings; others
 * see the offer, with either their own running pack or the means to buy one. An activity without
 * weekdays shows neither.
 */
import { StyleSheet } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { formatDate } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { formatKes } from '@/rules'

import { BuyBundle } from './BuyBundle'
import { ChangedMind } from './ChangedMind'
import { PackSettings } from './PackSettings'

/** Several dates of a weekly activity, to be used within some days. */
export function PackCard({ a }: { a: Adventure }) {
  if (a.weekdays.length === 0) return null
  // Asked before a.pack, so that a host without a pack can still set one up.
  if (a.isHost) return <PackSettings a={a} />
  return a.pack ? <PackOffer a={a} pack={a.pack} /> : null
}

type PackOfferProps = { a: Adventure; pack: NonNullable<Adventure['pack']> }

function PackOffer({ a, pack }: PackOfferProps) {
  const now = useNow(60_000)
  const { classes, validDays, savingPercent = 0, price } = pack
  // Takes the first own pack that is active, not past its end and has classes left: 8 in total
  // with 3 used leaves 5. Finding one hides the purchase, so a new pack is offered again once the
  // last class is used.
  const usable = pack.mine
    .map((own) => ({ ...own, left: (own.classesTotal ?? 0) - (own.classesUsed ?? 0) }))
    .find(({ status, endsAt, left }) => status === 'active' && Date.parse(endsAt) > now && left > 0)
  // At 0, or when no saving is given, the sentence is dropped rather than promising 0%.
  const saving = savingPercent > 0 ? ` Save ${savingPercent}% on single dates.` : ''
  return (
    <Card style={styles.card}>
      <Heading>{`🎫 ${classes}-class pack · ${formatKes(price.baseCents)}`}</Heading>
      <Prose style={type.bodyS}>
        {`Use within ${validDays} days — book any date with it.${saving} A date cancelled in time goes back on your pack.`}
      </Prose>
      {usable ? (
        <Prose style={styles.own}>
          {`✓ ${usable.left} of ${usable.classesTotal} classes left · use by ${formatDate(usable.endsAt)}`}
        </Prose>
      ) : a.status === 'active' ? (
        <BuyBundle a={a} bundle="pack" totalCents={price.totalCents} title="Get the pack ·" />
      ) : null}
      <ChangedMind
        a={a}
        name="class pack"
        first="class"
        own={usable ? [usable] : []}
        more="Classes not used by the end lapse."
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  own: { ...type.title, color: colors.good },
})
