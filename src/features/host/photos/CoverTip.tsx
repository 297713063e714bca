import type { ListingImage } from '@/core/api/records/listing'
import { isPortrait } from '@/core/photos/photoFrames'
import { Button } from '@/core/ui/Button'
import { Notice } from '@/core/ui/Notice'

import type { Arranging } from './useArranging'

type CoverTipProps = { images: readonly ListingImage[]; arranging: Arranging }

/** Says what a cover that is higher than wide looks like in search, and how to mend it. */
export function CoverTip({ images, arranging }: CoverTipProps) {
  const isUpright = ({ widthPx, heightPx }: ListingImage) => isPortrait(widthPx, heightPx)
  const cover = images.find(({ isPrimary }) => isPrimary)
  if (!cover || !isUpright(cover)) return null
  const better = images.find((image) => image !== cover && !isUpright(image))
  return (
    <Notice
      tone="amber"
      text="Your cover is a portrait photo — in search it shows only a wide strip of it. A landscape cover looks best."
    >
      <Button
        variant="secondary"
        title={better ? 'Use a landscape photo as the cover' : 'Choose what to keep in view'}
        loading={arranging.busy}
        onPress={() => (better ? arranging.makeCover(better) : arranging.focus(cover))}
      />
    </Notice>
  )
}
