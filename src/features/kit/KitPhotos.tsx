import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { useWindowDimensions, View } from 'react-native'

import { mediaUrl } from '@/core/api/media'
import type { ListingImage } from '@/core/api/records/listing'
import { OpeningPicture } from '@/core/photos/OpeningPicture'
import { PhotoCarousel } from '@/core/photos/PhotoCarousel'
import { PhotoFocusEditor, type FocalPoint } from '@/core/photos/PhotoFocusEditor'
import { PhotoPages } from '@/core/photos/PhotoPages'
import { Button } from '@/core/ui/Button'
import { LoadState } from '@/core/ui/LoadState'
import { Picture } from '@/core/ui/Picture'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'

import { samplePhotosQuery } from './samplePhotos'

export function KitPhotos() {
  const photos = useQuery(samplePhotosQuery)
  return <LoadState query={photos}>{(images) => <Photos photos={images} />}</LoadState>
}

function Photos({ photos }: { photos: ListingImage[] }) {
  const [open, setOpen] = useState<'pages' | 'focus'>()
  const [point, setPoint] = useState<FocalPoint>()
  const { width } = useWindowDimensions()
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
      <OpeningPicture
        path={path}
        label="The pitch"
        title="Kilimani Stars"
        text="Six goals, one broken net and a very happy goalkeeper. See you all next Thursday."
        onOpenPost={() => showToast('The post opens')}
        style={{ width: 120, height: 90 }}
      />
      <Button title="Open all of them" variant="secondary" onPress={() => setOpen('pages')} />
      <Button title="Choose the focus" variant="secondary" onPress={() => setOpen('focus')} />
      <PhotoPages
        photos={photos}
        index={open === 'pages' ? 0 : undefined}
        onClose={close}
        renderPhoto={(photo) => (
          <Picture path={photo.cloudinaryVersions.full} contentFit="contain" style={{ width }} />
        )}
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
