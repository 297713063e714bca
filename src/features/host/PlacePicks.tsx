import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { OwnListing } from '@/core/api/records/listing'
import { countOf } from '@/core/format/figures'
import { Chip } from '@/core/ui/Chip'
import { LoadState } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'

import { myListingsQuery } from './queries'

type PlacePicksProps = {
  question: string
  /** Of all places of the host, those that can be picked. */
  offered: (listing: OwnListing) => boolean
  /** Ids, in the order picked. None means all. */
  picked: readonly string[]
  onChange: (picked: string[]) => void
}

/** For which of a host's places something holds. */
export function PlacePicks({ question, offered, picked, onChange }: PlacePicksProps) {
  const listings = useQuery(myListingsQuery)
  const toggle = (id: string) =>
    onChange(picked.includes(id) ? picked.filter((one) => one !== id) : [...picked, id])
  return (
    <View style={styles.group}>
      <Text style={type.caption}>{question}</Text>
      <LoadState query={listings}>
        {(all) => (
          <View style={styles.chips}>
            {all.filter(offered).map(({ id, title }) => (
              <Chip
                key={id}
                label={title}
                selected={picked.includes(id)}
                whole
                onPress={() => toggle(id)}
              />
            ))}
          </View>
        )}
      </LoadState>
    </View>
  )
}

/** "Mpaka Five, a listing": the places in words. Until any are known, only how many. */
export const placesText = (
  ids: readonly string[],
  known: readonly Pick<OwnListing, 'id' | 'title'>[] | undefined,
  all: string,
) => {
  if (ids.length === 0) return all
  if (!known) return countOf(ids.length, 'listing')
  return ids.map((id) => known.find((one) => one.id === id)?.title ?? 'a listing').join(', ')
}

const styles = StyleSheet.create({
  group: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
