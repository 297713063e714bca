import { useState } from 'react'

import { Button } from '@/core/ui/Button'

/** As many as a phone draws at once; only a community is larger. */
const AT_FIRST = 60

/** Those to draw of a squad, and a button for the rest. */
export function useFirstPlayers<Player>(players: readonly Player[]) {
  const [showsAll, setShowsAll] = useState(false)
  const isCut = !showsAll && players.length > AT_FIRST
  return {
    shown: isCut ? players.slice(0, AT_FIRST) : players,
    showAll: isCut ? (
      <Button
        variant="secondary"
        title={`Show all ${players.length} players`}
        onPress={() => setShowsAll(true)}
      />
    ) : null,
  }
}
