import type { BookingForTeam, MyTeam } from '@/core/api/records/team'
import { formatDate, formatTime, whenText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Choices } from '@/core/ui/Choices'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'

import type { ListOf } from '../queries'
import type { PickupForm } from './pickupForm'

const MOST_PLAYERS = [1, 2, 3, 4, 5]

type TeamGameProps = {
  form: PickupForm
  edit: (part: Partial<PickupForm>) => void
  managed: MyTeam[]
  team: MyTeam | undefined
  games: ListOf<BookingForTeam[]>
  game: BookingForTeam | undefined
}

/** Which team needs how many players, and for which of its games. */
export function TeamGame({ form, edit, managed, team, games, game }: TeamGameProps) {
  const gameText = (known: BookingForTeam[], id: string | null) => {
    const one = known.find(({ id: key }) => key === id)
    if (!one) {
      return known.length > 0 ? 'Not booked on ZUVO yet' : 'No pitch booked yet — set a time below'
    }
    const start = `📅 ${formatDate(one.startDatetime)} ${formatTime(one.startDatetime)}`
    return joined(start, one.listing?.title)
  }
  return (
    <>
      <Choices
        label="Team"
        values={managed.map(({ id }) => id)}
        labelOf={(id) => managed.find((one) => one.id === id)?.name ?? ''}
        selected={team?.id}
        onPick={(teamId) => edit({ teamId, positions: [], bookingId: null })}
      />
      {team ? (
        <LoadState query={games}>
          {(known) => (
            <Choices
              label="Which game?"
              values={[...known.map(({ id }) => id), null]}
              labelOf={(id) => gameText(known, id)}
              selected={game?.id ?? null}
              onPick={(id) => edit({ bookingId: id === game?.id ? null : id })}
            />
          )}
        </LoadState>
      ) : null}
      <Choices
        label="How many players?"
        values={MOST_PLAYERS}
        labelOf={String}
        selected={form.players}
        onPick={(players) => edit({ players })}
      />
    </>
  )
}

/** What follows from a booking, so that nobody has to type it. */
export const BookedGame = ({ game: { startDatetime, listing } }: { game: BookingForTeam }) => (
  <Notice
    tone="forest"
    text={`🕒 ${whenText(startDatetime)}\n📍 ${joined(listing?.title, listing?.addressText)}\n\nTime and place come from your booking. The post closes at kick-off.`}
  />
)
