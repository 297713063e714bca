import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { serverNow } from '@/core/api/serverClock'
import { useFirstReply } from '@/core/cache/useFirstReply'
import { amountText } from '@/core/format/money'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { adventureQuery } from '@/entities/activity/queries'
import { ActionError } from '@/entities/person/ActionError'

import { datesAhead } from '../page/adventure'
import { entryOf, NEW_TIER, tiersBody, tiersProblem } from './entries'
import { TierEditor } from './TierEditor'
import { tierRefusal } from './tierRefusal'

/** Changes the ticket types of an event that is published. */
export function EditTiers() {
  const { adventureId } = useLocalSearchParams<{ adventureId: string }>()
  const event = useFirstReply(adventureQuery(adventureId))
  return (
    <LoadState query={event}>
      {(opened) => <Tiers opened={opened} now={event.now ?? opened} />}
    </LoadState>
  )
}

const entriesOf = ({ tiers, priceCents, capacity }: Adventure) =>
  tiers.length > 0
    ? tiers.map(entryOf)
    : [
        {
          ...NEW_TIER('Regular'),
          price: priceCents > 0 ? amountText(priceCents) : '',
          quantity: String(capacity),
        },
      ]

type TiersProps = {
  /** The event as it was when the editor was opened, and as it is known to be now. */
  opened: Adventure
  now: Adventure
}

function Tiers({ opened, now }: TiersProps) {
  const { change, busy, error, failure } = useChange('activity')
  const whenInFront = useWhenInFront()
  const [entries, setEntries] = useState(() => entriesOf(opened))
  const { id, title, capacity } = now
  const [next] = datesAhead(now, useNow(60_000))
  const start = next && new Date(next.startAt)
  const problem = tiersProblem(entries, capacity, start, useNow(60_000))

  const save = () =>
    change(
      () =>
        api('POST', at`/adventures/${id}/tiers`, {
          tiers: tiersBody(entries, start ?? new Date(serverNow())),
        }).catch((failure: unknown) => {
          throw tierRefusal(failure, now, entries)
        }),
      () => whenInFront(() => safeBack({ pathname: '/adventure/[id]', params: { id } })),
    )

  return (
    <BarPage>
      <BarContent>
        <Prose style={type.bodyS}>
          {`${title} · up to ${capacity} people. New prices apply to new tickets only.`}
        </Prose>
        <TierEditor
          tiers={entries}
          onChange={setEntries}
          sold={Object.fromEntries(now.tiers.map((tier) => [tier.id, tier.sold ?? 0]))}
        />
      </BarContent>
      <BottomBar>
        <ActionError error={error} failure={failure} />
        <Missing>{problem}</Missing>
        <Button
          title="Save ticket types"
          loading={busy}
          disabled={problem !== undefined}
          onPress={() => void save()}
        />
      </BottomBar>
    </BarPage>
  )
}
