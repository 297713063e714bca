import { useQuery, useQueryClient } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import type { ManagedListing } from '@/core/api/records/listing'
import { uploadListingPhoto } from '@/core/api/uploads'
import { refresh } from '@/core/cache/refresh'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { PhotosFailed } from '@/core/ui/PickedPhotos'
import { colors, type } from '@/core/ui/theme'
import { GROUP_RULES, groupOf } from '@/rules'

import { manageQuery } from '../queries'
import { PhotoGrid } from './PhotoGrid'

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
  const { run, error } = useAction()
  const { id, title, category, images } = listing
  const { minPhotos, maxPhotos } = GROUP_RULES[groupOf(category)]
  const missing = Math.max(0, minPhotos - images.length)
  const picker = usePhotoPicker({
    form: `listing-photos:${id}`,
    send: async (image) => {
      await uploadListingPhoto(id, image)
      await refresh(client, 'listing', id)
    },
    limit: maxPhotos - images.length,
  })

  return (
    <>
      <BarContent>
        <Text role="heading" style={type.h2}>
          {title}
        </Text>
        <Text
          aria-live="polite"
          style={[type.title, { color: missing ? colors.amber : colors.good }]}
        >
          {`${images.length} / ${minPhotos} minimum${missing ? ` — add ${missing} more` : ' ✓'}`}
        </Text>
        <Text style={type.caption}>
          {`The first photo is your cover. Tap a photo to change the cover or delete it. Up to ${maxPhotos}. Landscape photos (wider than tall) fill cards best.`}
          {minPhotos >= 8
            ? ' Cars: include front, rear, both sides, interior, dashboard and boot.'
            : ''}
        </Text>
        <PhotoGrid listing={listing} picker={picker} run={run} />
      </BarContent>
      <BottomBar>
        {error ? <ErrorText>{error}</ErrorText> : null}
        <PhotosFailed picker={picker} />
        <Button
          title={
            !isNew ? 'Done' : missing ? `Add ${missing} more to submit` : 'Done — submit for review'
          }
          disabled={isNew && missing > 0}
          onPress={() => router.dismissTo('/owner/listings')}
        />
      </BottomBar>
    </>
  )
}
