import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, needReply, postOnce } from '@/core/api/client'
import type { Wishlist } from '@/core/api/records/wishlist'
import { readAgain } from '@/core/cache/readAgain'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { LoadState } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { Screen } from '@/core/ui/Screen'
import { space, type } from '@/core/ui/theme'
import { TickBox } from '@/core/ui/TickRow'
import type { SavedKind } from '@/entities/listing/useSaved'

import { Cover } from './Cover'
import { listsForQuery } from './queries'
import { NAME_MAX } from './RenameCard'

/** Lets people say in which of their lists something belongs. */
export function SavedPick() {
  const { kind, id } = useLocalSearchParams<{ kind: SavedKind; id: string }>()
  const client = useQueryClient()
  const lists = useQuery(listsForQuery(kind, id))
  const { change, busy, error } = useChange('wishlist')
  const whenInFront = useWhenInFront()
  const [name, setName] = useState('')
  /** The list that was asked for last. The next press goes on with it, if it was made. */
  const [asked, setAsked] = useState<{ name: string; id?: string }>()

  const put = (wishlistId: string) =>
    api('POST', '/wishlists/save', { kind, id, wishlist_id: wishlistId })

  const readLists = () => readAgain(client, listsForQuery(kind, id))
  /** Perhaps only the answer got lost. */
  const findMade = async (wanted: string) =>
    (await readLists()).find((list) => list.name === wanted)?.id
  const isGone = async (made: { id: string }) =>
    (await readLists()).every((list) => list.id !== made.id)

  const tick = (list: Wishlist) =>
    change(() =>
      list.has
        ? api('POST', '/wishlists/unsave', { kind, id, wishlist_id: list.id })
        : put(list.id),
    )

  const create = (after?: () => void) =>
    change(async () => {
      const wanted = name.trim()
      let listId = asked?.name === wanted ? (asked.id ?? (await findMade(wanted))) : undefined
      if (!listId) {
        setAsked({ name: wanted })
        const wish = { place: 'saved list', isOver: isGone }
        const made = await needReply(postOnce<{ id: string }>('/wishlists', { name: wanted }, wish))
        listId = made.id
        setAsked({ name: wanted, id: listId })
      }
      await put(listId)
      setAsked(undefined)
      setName('')
    }, after)

  const close = () => safeBack('/saved')
  /** Whoever has typed a name wants that list, whichever button they take. */
  const finish = () => (name.trim() ? void create(() => whenInFront(close)) : close())

  return (
    <Screen edges={['bottom']}>
      <Text style={type.bodyS}>Tick the lists it belongs in.</Text>
      <LoadState query={lists}>
        {(all) =>
          all.map((list) => (
            <ListRow key={list.id} list={list} disabled={busy} onPress={() => void tick(list)} />
          ))
        }
      </LoadState>
      <Fields style={styles.create}>
        <Field
          label="New list"
          placeholder="e.g. Weekend getaways"
          maxLength={NAME_MAX}
          value={name}
          onChangeText={setName}
        />
        <Button
          title="Create and save"
          variant="secondary"
          loading={busy && name.trim() !== ''}
          disabled={name.trim() === ''}
          onPress={() => void create()}
        />
      </Fields>
      <ErrorText>{error}</ErrorText>
      <Button title="Done" disabled={busy && name.trim() !== ''} onPress={finish} />
    </Screen>
  )
}

type ListRowProps = { list: Wishlist; disabled: boolean; onPress: () => void }

const ListRow = ({ list, disabled, onPress }: ListRowProps) => (
  <Pressable
    role="checkbox"
    aria-label={list.name}
    aria-checked={list.has ?? false}
    disabled={disabled}
    onPress={onPress}
    style={[styles.row, disabled && styles.busy]}
  >
    <Cover path={list.cover} size={52} />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={type.title}>
        {list.name}
      </Text>
      <Text style={type.caption}>{list.count} saved</Text>
    </View>
    <TickBox on={list.has ?? false} />
  </Pressable>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, paddingVertical: space.sm },
  busy: { opacity: 0.6 },
  texts: { flex: 1 },
  create: { marginVertical: space.lg },
})
