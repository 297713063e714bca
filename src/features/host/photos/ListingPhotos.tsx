import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import { mediaUrl } from '@/core/api/media'
import type { ManagedListing } from '@/core/api/records/listing'
import { refresh } from '@/core/cache/refresh'
import { countOf } from '@/core/format/figures'
import { PhotoFocusEditor } from '@/core/photos/PhotoFocusEditor'
import { PhotosFailed } from '@/core/photos/PickedPhotos'
import { useShots } from '@/core/photos/shots'
import { uploadListingPhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { GROUP_RULES, groupOf } from '@/rules'

import { manageQuery } from '../queries'
import { CoverTip } from './CoverTip'
import { PhotoGrid } from './PhotoGrid'
import { useArranging } from './useArranging'

/** The photos of a place: add, remove, and choose the cover. */
export function ListingPhotos() {
  const { id, fresh } = useLocalSearchParams<{ id: string; fresh?: string }>()
  const listing = useQuery(manageQuery(id))
  return (
    <BarPage>
      <LoadState query={listing}>
        {(loaded) => <Photos listing={loaded} isNew={fresh === '1'} />}
      </LoadState>
    </BarPage>
  )
}

function Photos({ listing, isNew }: { listing: ManagedListing; isNew: boolean }) {
  const client = useQueryClient()
  const { me } = useAuth()
  const arranging = useArranging(listing.id)
  const { focused, busy, error } = arranging
  const { id, title, category, status, images, ownerId } = listing
  const { minPhotos, maxPhotos } = GROUP_RULES[groupOf(category)]
  const missing = Math.max(0, minPhotos - images.length)
  const form = `listing-photos:${id}`
  const shots = useShots(form)
  const failed = shots.filter(({ state }) => state === 'failed')
  const onTheWay = shots.length - failed.length
  const picker = usePhotoPicker({
    form,
    send: async (image) => {
      arranging.clearError()
      await uploadListingPhoto(id, image)
      await refresh(client, 'listing', id)
    },
    // What failed takes no place.
    limit: maxPhotos - images.length + failed.length,
  })

  return (
    <>
      <BarContent>
        <Heading size="h2">{title}</Heading>
        <Live>
          <Text style={[type.title, { color: missing ? colors.amber : colors.good }]}>
            {`${images.length} / ${minPhotos} minimum${missing ? ` — add ${missing} more` : ' ✓'}`}
          </Text>
        </Live>
        <Text style={type.caption}>
          {`The first photo is your cover. Tap a photo to choose what to keep in view, change the cover or delete it. Up to ${maxPhotos}. Landscape photos (wider than tall) fill cards best.`}
          {minPhotos >= 8
            ? ' Cars: include front, rear, both sides, interior, dashboard and boot.'
            : ''}
        </Text>
        <CoverTip images={images} arranging={arranging} />
        <PhotoGrid listing={listing} picker={picker} arranging={arranging} />
        {failed.length > 0 ? (
          <Button
            variant="text"
            title="Clear failed uploads"
            onPress={() => failed.forEach(({ key }) => void picker.remove(key))}
          />
        ) : null}
      </BarContent>
      <BottomBar>
        {focused || error === picker.error ? null : <ErrorText>{error}</ErrorText>}
        <PhotosFailed picker={picker} />
        {onTheWay > 0 ? (
          <Prose style={type.caption}>{`${countOf(onTheWay, 'photo')} on the way`}</Prose>
        ) : null}
        <Button
          title={
            !isNew ? 'Done' : missing ? `Add ${missing} more to submit` : 'Done — submit for review'
          }
          disabled={isNew && missing > 0}
          onPress={() => {
            // It has gone there by itself, with the last photo that was needed.
            if (isNew && status === 'pending_review') showToast('Sent to ZUVO for review')
            // Whoever runs it for somebody else has it on no list of their own.
            router.dismissTo(
              me?.id === ownerId
                ? '/owner/listings'
                : { pathname: '/owner/manage/[id]', params: { id } },
            )
          }}
        />
      </BottomBar>
      <PhotoFocusEditor
        visible={focused !== null}
        uri={mediaUrl(focused?.cloudinaryVersions.full) ?? ''}
        width={focused?.widthPx ?? 1}
        height={focused?.heightPx ?? 1}
        initial={
          focused?.focalX == null || focused.focalY == null
            ? null
            : { x: focused.focalX, y: focused.focalY }
        }
        saving={busy}
        error={error}
        onSave={arranging.keepInView}
        onClose={() => arranging.focus(null)}
      />
    </>
  )
}
