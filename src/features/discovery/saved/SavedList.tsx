import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { api } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { SavedItem } from '@/core/api/records/wishlist'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { ask, isSure, tell } from '@/core/ui/dialog'
import { Empty } from '@/core/ui/Empty'
import { Pressable } from '@/core/ui/Pressable'
import { QueryList } from '@/core/ui/QueryList'
import { space, type } from '@/core/ui/theme'

import { listPath, savedListQuery } from './queries'
import { RenameCard } from './RenameCard'
import { SavedItemCard } from './SavedItemCard'

/** One list: what is in it, and what to do with it. */
export function SavedList() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const client = useQueryClient()
  const list = useQuery(savedListQuery(id))
  const [renaming, setRenaming] = useState(false)
  const name = list.data?.name

  const whenInFront = useWhenInFront()
  const showNews = () => refresh(client, 'wishlist')

  const saveName = async (typed: string) => {
    await api('PATCH', listPath(id), { name: typed })
    setRenaming(false)
    await showNews()
  }

  const removeItem = async (item: SavedItem) => {
    try {
      await api('POST', '/wishlists/unsave', { kind: item.kind, id: item.id, wishlist_id: id })
    } catch (error) {
      void tell('Couldn’t remove it', errorMessage(error))
    }
    // Also after a failure: only the answer may have been lost.
    await showNews()
  }

  const remove = async () => {
    const sure = await isSure({
      title: 'Delete this list?',
      message: 'The saved places in it aren’t affected.',
      yes: 'Delete',
    })
    if (!sure) return
    try {
      await api('DELETE', listPath(id)).catch((failure: unknown) => {
        // Gone is what they wanted.
        if (!isRefusal(failure, 'NOT_FOUND')) throw failure
      })
      whenInFront(() => safeBack('/saved'))
      await showNews()
    } catch (error) {
      await tell('Couldn’t delete', errorMessage(error))
    }
  }

  const openMenu = async () => {
    const answer = await ask({
      title: name ?? 'List',
      buttons: [
        { key: 'rename', label: 'Rename' },
        { key: 'delete', label: 'Delete list', style: 'destructive' },
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
      ],
    })
    if (answer === 'rename') setRenaming(true)
    if (answer === 'delete') await remove()
  }

  return (
    <>
      {list.data ? (
        <Stack.Screen
          options={{
            title: name,
            headerRight: () => (
              <Pressable
                role="button"
                aria-label="List options"
                onPress={() => void openMenu()}
                style={styles.menu}
              >
                <Text style={type.h3}>•••</Text>
              </Pressable>
            ),
          }}
        />
      ) : null}
      <QueryList
        query={list}
        data={list.data?.items}
        keyExtractor={({ kind, id: itemId }) => `${kind}:${itemId}`}
        renderItem={({ item }) => (
          <SavedItemCard item={item} onRemove={() => void removeItem(item)} />
        )}
        onRefresh={showNews}
        ListHeaderComponent={
          renaming ? (
            <RenameCard name={name ?? ''} onSave={saveName} onCancel={() => setRenaming(false)} />
          ) : null
        }
        empty={
          <Empty
            title="This list is empty"
            body="Tap ♡ on anything you like, then “Change” to put it here."
          />
        }
        ItemSeparatorComponent={Gap}
        contentContainerStyle={styles.list}
      />
    </>
  )
}

const Gap = () => <View style={styles.gap} />

const styles = StyleSheet.create({
  menu: { minHeight: 44, justifyContent: 'center', paddingHorizontal: space.lg },
  list: { padding: space.lg },
  gap: { height: space.xl },
})
