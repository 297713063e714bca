import { useState } from 'react'
import { View } from 'react-native'

import { mediaUrl } from '@/core/api/media'
import { Button } from '@/core/ui/Button'
import { PhotoCarousel } from '@/core/ui/PhotoCarousel'
import { PhotoFocusEditor, type FocalPoint } from '@/core/ui/PhotoFocusEditor'
import { PhotoViewer } from '@/core/ui/PhotoViewer'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

const sized = (id: string, widthPx: number, heightPx: number) => {
  const path = `media/kit/${id}-${widthPx}x${heightPx}.svg`
  return { id, widthPx, heightPx, cloudinaryVersions: { hero: path, thumb: path, full: path } }
}
const wide = sized('wide', 1600, 1000)
const tall = sized('tall', 900, 1500)
const photos = [wide, tall, sized('square', 1200, 1200)]

export function KitPhotos() {
  const [open, setOpen] = useState<'viewer' | 'focus'>()
  const [point, setPoint] = useState<FocalPoint>()
  const close = () => setOpen(undefined)

  return (
    <>
      {/* The carousel is as wide as the window. */}
      <View style={{ marginHorizontal: -2 * space.lg }}>
        <PhotoCarousel photos={photos} />
      </View>
      <Button title="Open the viewer" variant="secondary" onPress={() => setOpen('viewer')} />
      <Button title="Choose the focus" variant="secondary" onPress={() => setOpen('focus')} />
      <PhotoViewer
        uri={wide.cloudinaryVersions.full}
        visible={open === 'viewer'}
        title="Kilimani Stars"
        text="Six goals, one broken net and a very happy goalkeeper. See you all next Thursday."
        onOpenPost={() => showToast('The post opens')}
        onClose={close}
      />
      <PhotoFocusEditor
        visible={open === 'focus'}
        uri={mediaUrl(tall.cloudinaryVersions.full) ?? ''}
        width={tall.widthPx}
        height={tall.heightPx}
        initial={point}
        onSave={(chosen) => {
          setPoint(chosen)
          close()
        }}
        onClose={close}
      />
    </>
  )
}
