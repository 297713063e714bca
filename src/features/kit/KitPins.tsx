import { useState } from 'react'

import type { Pin } from '@/core/map/LocateButton'
import { PinPicker, PinPreview } from '@/core/map/PinPicker'

export function KitPins() {
  const [pin, setPin] = useState<Pin | null>(null)
  return (
    <>
      <PinPicker
        pin={pin}
        onChange={setPin}
        locates
        hints={{
          unset: 'Tap the map where the provider should come, or use your location.',
          set: 'drag the pin onto your gate or door',
        }}
      />
      {pin && <PinPreview pin={pin} />}
    </>
  )
}
