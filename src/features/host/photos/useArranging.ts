import { useState } from 'react'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { ListingImage } from '@/core/api/records/listing'
import type { FocalPoint } from '@/core/photos/PhotoFocusEditor'

/** Puts the photos of a place in order: its cover, what crops keep in view, and what goes. */
export function useArranging(listingId: string) {
  const { change, busy, error, clearError } = useChange('listing', listingId)
  const [focused, setFocused] = useState<ListingImage | null>(null)
  const pathOf = ({ id }: ListingImage) => at`/listings/${listingId}/images/${id}`

  return {
    busy,
    error,
    clearError,
    focused,
    makeCover: (image: ListingImage) =>
      void change(() => api('POST', at`${pathOf(image)}/primary`)),
    remove: (image: ListingImage) => void change(() => api('DELETE', pathOf(image))),
    /** Opens the photo, to choose what stays in view; null closes it. */
    focus: (image: ListingImage | null) => {
      clearError()
      setFocused(image)
    },
    keepInView: (point: FocalPoint) =>
      void change(async () => {
        if (focused) await api('PATCH', at`${pathOf(focused)}/focal`, point)
        setFocused(null)
      }),
  }
}

export type Arranging = ReturnType<typeof useArranging>
