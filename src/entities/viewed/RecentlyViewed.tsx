import { router } from 'expo-router'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { categoryKey } from '@/core/format/prices'
import { useAuth } from '@/core/session/AuthProvider'
import { Caption } from '@/core/ui/Caption'
import { cardText } from '@/core/ui/cardText'
import { HeadRow } from '@/core/ui/HeadRow'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { category, emoji, font, radius, space, type } from '@/core/ui/theme'

import { useRecentlyViewed, type ViewedItem } from './viewed'

/** The way back to what the person has looked at; nothing while that is nothing. */
export function RecentlyViewed({ inset = 0 }: { inset?: number }) {
  const { me } = useAuth()
  const { items, clear } = useRecentlyViewed(me?.id)
  if (items.length === 0) return null
  return (
    <View style={styles.viewed}>
      <View style={{ paddingHorizontal: inset }}>
        <HeadRow link="Clear" label="Clear recently viewed" onPress={clear}>
          <Caption>RECENTLY VIEWED</Caption>
        </HeadRow>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.row, { paddingHorizontal: inset }]}
      >
        {items.map((item) => (
          <Tile key={`${item.kind}:${item.id}`} item={item} />
        ))}
      </ScrollView>
    </View>
  )
}

const iconOf = ({ kind, category: place }: ViewedItem) => {
  if (kind === 'listing') return category[place ? categoryKey(place) : 'sports'].icon
  return kind === 'event' ? '🎟' : kind === 'class' ? '🧘' : '⛰'
}

function Tile({ item }: { item: ViewedItem }) {
  const { kind, id, title, label, photo } = item
  const look = category[kind === 'listing' && item.category ? categoryKey(item.category) : 'sports']
  const open = () =>
    kind === 'listing'
      ? router.push({ pathname: '/listing/[id]', params: { id } })
      : router.push({ pathname: '/adventure/[id]', params: { id } })
  return (
    <Pressable
      role="button"
      aria-label={[title, label].filter(Boolean).join(', ')}
      onPress={open}
      style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
    >
      <View style={[styles.photo, { backgroundColor: look.tint }]}>
        {photo ? (
          <Picture path={photo} style={StyleSheet.absoluteFill} />
        ) : (
          <Text style={[styles.icon, { color: look.color }]}>{iconOf(item)}</Text>
        )}
      </View>
      <Text numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      <Text numberOfLines={1} style={type.caption}>
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  viewed: { gap: space.xs, marginBottom: space.lg },
  row: { gap: space.md },
  tile: { width: 150 },
  pressed: { opacity: 0.85 },
  photo: {
    height: 96,
    borderRadius: radius.md,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: space.xs,
  },
  icon: { ...emoji(28), fontFamily: font.display },
  title: cardText.rowTitle,
})
