import { StyleSheet, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { errorMessage } from '@/core/api/errorMessage'
import type { PickupPost } from '@/core/api/records/pickup'
import { shareText } from '@/core/device/share'
import { Button } from '@/core/ui/Button'
import { tell } from '@/core/ui/dialog'
import { space } from '@/core/ui/theme'
import { offerPost } from '@/entities/post/offerPost'
import { useSendPost } from '@/entities/post/useSendPost'

import { wallCaption } from './words'

const SHARED = {
  title: 'Shared on the wall',
  message: 'Players can tap the game card to join.',
}

type ShareGameProps = {
  p: PickupPost
  /** The team that calls for players; null for somebody's own post. */
  asTeamId: string | null
}

/** Spreads a game, or somebody's wish for one, on the wall and beyond ZUVO. */
export function ShareGame({ p, asTeamId }: ShareGameProps) {
  const { run, busy } = useAction()
  const sendPost = useSendPost()
  const content = wallCaption(p)

  const shareOnWall = () =>
    run(async () => {
      const post = { content, team_id: asTeamId ?? undefined, pickup_id: p.id }
      await sendPost(post).then(
        ({ id }) => void offerPost(id, SHARED),
        (failure) => void tell('Couldn’t share', errorMessage(failure)),
      )
    })
  const shareElsewhere = () =>
    shareText({ message: `${content}\nOpen ZUVO → Teams → Players & games.` }).catch(() => {})

  return (
    <View style={styles.row}>
      <Button
        title="📣 Share on Wall"
        loading={busy}
        onPress={() => void shareOnWall()}
        style={styles.button}
      />
      <Button
        title="↗ WhatsApp & more"
        variant="secondary"
        onPress={() => void shareElsewhere()}
        style={styles.button}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1, paddingHorizontal: space.sm },
})
