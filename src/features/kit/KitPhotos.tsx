import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { View } from 'react-native'

import { mediaUrl } from '@/core/api/media'
import type { ListingImage } from '@/core/api/records/listing'
import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { PhotoCarousel } from '@/core/ui/PhotoCarousel'
import { PhotoFocusEditor, type FocalPoint } from '@/core/ui/PhotoFocusEditor'
import { PhotoViewer } from '@/core/ui/PhotoViewer'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

import { samplePhotosQuery } from './samplePhotos'

export function KitPhotos() {
  const photos = useQuery(samplePhotosQuery)
  return <LoadState query={photos}>{(images) => <Photos photos={images} />}</LoadState>
}

function Photos({ photos }: { photos: ListingImage[] }) {
  const [open, setOpen] = useState<'viewer' | 'focus'>()
  const [point, setPoint] = useState<FocalPoint>()
  const close = () => setOpen(undefined)
  const path = photos[0]?.cloudinaryVersions.full ?? ''

  return (
    <>
      {/* A carousel is as wide as the window. */}
      <View style={{ gap: space.md, marginHorizontal: -2 * space.lg }}>
        <PhotoCarousel photos={photos} />
        {/* Too tall a frame for them: shown whole on a blurred copy. */}
        <PhotoCarousel photos={photos} height={340} />
      </View>
      <Button title="Open the viewer" variant="secondary" onPress={() => setOpen('viewer')} />
      <Button title="Choose the focus" variant="secondary" onPress={() => setOpen('focus')} />
      <PhotoViewer
        uri={path}
        visible={open === 'viewer'}
        title="Kilimani Stars"
        text="Six goals, one broken net and a very happy goalkeeper. See you all next Thursday."
        onOpenPost={() => showToast('The post opens')}
        onClose={close}
      />
      <PhotoFocusEditor
        visible={open === 'focus'}
        uri={mediaUrl(path) ?? ''}
        width={1200}
        height={800}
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
