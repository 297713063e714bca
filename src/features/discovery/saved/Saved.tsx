import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import type { Wishlist } from '@/core/api/records/wishlist'
import { openInTabs } from '@/core/nav/openInTabs'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { cardText } from '@/core/ui/cardText'
import { Empty } from '@/core/ui/Empty'
import { Pressable } from '@/core/ui/Pressable'
import { QueryList } from '@/core/ui/QueryList'
import { colors, space, type } from '@/core/ui/theme'

import { Cover } from './Cover'
import { listsQuery } from './queries'

const renderList = ({ item }: { item: Wishlist }) => <Cell list={item} />

/** The lists in which the person keeps what they like. */
export function Saved() {
  const lists = useQuery(listsQuery)
  useReloadOnFocus(lists)
  return (
    <QueryList
      query={lists}
      data={lists.data}
      keyExtractor={({ id }) => id}
      numColumns={2}
      renderItem={renderList}
      empty={<NothingSaved />}
      contentContainerStyle={styles.grid}
    />
  )
}

function Cell({ list: { id, name, count, cover } }: { list: Wishlist }) {
  const { width } = useWindowDimensions()
  return (
    <Pressable
      role="button"
      aria-label={`${name}, ${count} saved`}
      onPress={() => router.push({ pathname: '/saved/[id]', params: { id } })}
      style={({ pressed }) => [styles.cell, pressed && styles.pressed]}
    >
      <Cover path={cover} size={(width - 3 * space.lg) / 2} />
      <Text numberOfLines={1} style={cardText.title}>
        {name}
      </Text>
      <Text style={type.caption}>{count} saved</Text>
    </Pressable>
  )
}

const NothingSaved = () => (
  <View style={styles.empty}>
    <Empty
      title="Nothing saved yet"
      body="Tap ♡ on a pitch, stay, class or event to save it here — then group them into lists like “Weekend getaways”."
      action={<Button title="Explore" onPress={() => openInTabs('/')} />}
    />
  </View>
)

const styles = StyleSheet.create({
  grid: { padding: space.sm, backgroundColor: colors.white },
  cell: { flex: 1, gap: 2, padding: space.sm },
  pressed: { opacity: 0.85 },
  empty: { paddingTop: space.xxxl, paddingHorizontal: space.sm },
})
