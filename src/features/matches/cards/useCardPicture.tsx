import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import type { ShareCard } from '@/core/api/records/shareCard'
import { captureView, pointsFor } from '@/core/device/viewShot'
import { inItsWords } from '@/core/errorForPeople'
import { colors } from '@/core/ui/theme'
import { cardHeight, type CardFormat } from '@/entities/shareCard/looks'
import { ResultCardView } from '@/entities/shareCard/ResultCardView'

const WIDTH_PX = 1080

export const pictureSize = (format: CardFormat) => ({
  width: WIDTH_PX,
  height: cardHeight(format, WIDTH_PX),
})

type Order = {
  card: ShareCard
  format: CardFormat
  done: (picture: Promise<string>) => void
}

/**
 * Takes pictures of cards, of a copy that is drawn out of sight as large as the picture gets. That
 * copy has to stand somewhere on the screen.
 */
export function useCardPicture(): {
  copy: ReactNode
  /** Gives the picture's address. */
  take: (card: ShareCard, format: CardFormat) => Promise<string>
} {
  const [order, setOrder] = useState<Order | null>(null)
  const take = (card: ShareCard, format: CardFormat) =>
    new Promise<string>((done) => setOrder({ card, format, done }))
      .catch((failure: unknown) => {
        throw inItsWords(failure)
      })
      .finally(() => setOrder(null))
  return { copy: order && <Copy {...order} />, take }
}

const nextFrame = () => new Promise((resolve) => requestAnimationFrame(resolve))

function Copy({ card, format, done }: Order) {
  const view = useRef<View>(null)
  const takePicture = useEffectEvent(async () => {
    // In the first it is laid out, in the second it is drawn.
    await nextFrame()
    await nextFrame()
    return captureView(view, WIDTH_PX)
  })
  useEffect(() => done(takePicture()), [done])

  const { width, height } = pictureSize(format)
  return (
    <View aria-hidden style={[styles.outOfSight, { left: -2 * pointsFor(width) }]}>
      {/* Round corners would turn black where pictures can’t be seen through. */}
      <View
        ref={view}
        collapsable={false}
        style={[styles.ground, { width: pointsFor(width), height: pointsFor(height) }]}
      >
        <ResultCardView card={card} format={format} width={pointsFor(width)} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  outOfSight: { position: 'absolute', top: 0, pointerEvents: 'none' },
  ground: { backgroundColor: colors.forest },
})
