import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { ShareCard } from '@/core/api/records/shareCard'
import type { MyTeam } from '@/core/api/records/team'
import { copyText } from '@/core/device/clipboard'
import { haptics } from '@/core/device/haptics'
import { openLink } from '@/core/device/links'
import { shareImage } from '@/core/device/share'
import { ErrorForPeople, inItsWords } from '@/core/errorForPeople'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { showProblem } from '@/core/ui/toast'
import { offerPost } from '@/entities/post/offerPost'
import { useSendPost } from '@/entities/post/useSendPost'
import { showNewPosts } from '@/entities/post/wallNews'
import type { CardFormat } from '@/entities/shareCard/looks'
import type { SharePlatform } from '@/rules'

import { captionFor, shortCaption, type Edited } from './captions'
import { pictureSize, useCardPicture } from './useCardPicture'

const isPoster = ({ type }: ShareCard) => type === 'fixture'

/** Counts a share. The server knows nothing of posters. */
function report(card: ShareCard, platform: SharePlatform) {
  if (isPoster(card)) return
  void api('POST', at`/cards/${card.id}/share`, { platform }).catch(() => {})
}

const sheetTitle = (card: ShareCard, platform: SharePlatform) =>
  platform === 'twitter'
    ? 'Share to X — caption copied, paste it in'
    : isPoster(card)
      ? 'Share match'
      : 'Share result'

/** Sends a card into the world, one way at a time. */
export function useSharing(card: ShareCard, edited: Edited) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const [platform, setPlatform] = useState<SharePlatform>()
  const { copy, take } = useCardPicture()
  const whenInFront = useWhenInFront()
  const sendPost = useSendPost()
  /** A post whose answer got lost is looked for as long as it has the same picture. */
  const posted = useRef<{ card: ShareCard; format: CardFormat; uri: string }>(undefined)

  const start = (to: SharePlatform, work: () => Promise<void>) => {
    if (busy) return
    setPlatform(to)
    void run(work)
  }

  const share = (to: SharePlatform, format: CardFormat) =>
    start(to, async () => {
      try {
        const picture = await take(card, format)
        await copyText(captionFor(to, card, edited))
        await shareImage(picture, sheetTitle(card, to))
      } catch (failure) {
        throw inItsWords(failure)
      }
      haptics.success()
      report(card, to)
    })

  const post = (format: CardFormat, team: MyTeam | undefined) =>
    start('wall', async () => {
      const last = posted.current
      const isSame = last?.card === card && last.format === format
      const uri = isSame ? last.uri : await take(card, format)
      posted.current = { card, format, uri }
      const content = shortCaption(card, edited)
      try {
        const photo = { uri, ...pictureSize(format) }
        const { id } = await sendPost({ content, team_id: team?.id }, photo)
        report(card, 'wall')
        haptics.success()
        await showNewPosts(client)
        const message = team ? `Posted as ${team.name}.` : 'Posted from your profile.'
        void offerPost(id, { title: 'Posted to the wall', message })
      } catch (failure) {
        whenInFront(
          () => {},
          () => showProblem(`Not posted. ${errorMessage(failure)}`),
        )
        throw failure
      }
    })

  /** For those who want no picture with it. */
  const shareText = () =>
    start('twitter', async () => {
      report(card, 'twitter')
      const text = encodeURIComponent(captionFor('twitter', card, edited))
      await openLink(`https://x.com/intent/post?text=${text}`).catch(() => {
        throw new ErrorForPeople('Couldn’t open X.')
      })
    })

  return { copy, share, post, shareText, error, running: busy ? platform : undefined }
}
