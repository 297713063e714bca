import { View } from 'react-native'

import type { League } from '@/core/api/records/league'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'

import { useLeagueChange } from '../useLeagueChange'

export function CancelLeague({ league: { id, entryFee } }: { league: League }) {
  const { post, busy, error } = useLeagueChange(id)

  const cancel = async () => {
    const sure = await isSure({
      title: 'Cancel this league?',
      message:
        entryFee > 0 ? 'Every paid entry fee goes back to the payer’s ZUVO wallet.' : undefined,
      yes: 'Cancel league',
      no: 'Keep',
    })
    if (sure) await post('/cancel')
  }
  return (
    <View>
      <ErrorText>{error}</ErrorText>
      <Button variant="text" title="Cancel league" loading={busy} onPress={() => void cancel()} />
    </View>
  )
}
