import { keepPreviousData, queryOptions, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { SearchResults } from '@/core/api/records/search'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { ErrorText } from '@/core/ui/ErrorText'
import { Pressable } from '@/core/ui/Pressable'
import { SearchField } from '@/core/ui/SearchField'
import { TextLink } from '@/core/ui/TextLink'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'
import { useRested } from '@/core/ui/useRested'
import { useSayChanges } from '@/core/ui/useSay'

/** What a post can lead to, besides what it says. */
export type Attached = {
  kind: 'adventure' | 'listing'
  id: string
  title: string
  subtitle?: string
}

const SHORTEST = 2
const MOST = 12

const searchQuery = (text: string) =>
  queryOptions({
    queryKey: ['search', 'attach', text],
    queryFn: () => api<SearchResults>('GET', at`/search${{ q: text }}`),
    enabled: text.length >= SHORTEST,
    placeholderData: keepPreviousData,
  })

/** Activities that can still be joined, then places. */
const foundIn = ({ adventures, listings }: SearchResults): Attached[] =>
  [
    ...(adventures ?? [])
      .filter(({ nextStartAt }) => nextStartAt)
      .map(({ id, title, typeLabel, meetingPoint }) => ({
        kind: 'adventure' as const,
        id,
        title,
        subtitle: joined(typeLabel, meetingPoint),
      })),
    ...listings.map(({ id, title, area }) => ({
      kind: 'listing' as const,
      id,
      title,
      subtitle: area ?? undefined,
    })),
  ].slice(0, MOST)

type AttachPickerProps = { onPick: (attached: Attached) => void; onClose: () => void }

/** Finds the place or activity that a post is about. */
export function AttachPicker({ onPick, onClose }: AttachPickerProps) {
  const [typed, setTyped] = useState('')
  const text = useRested(typed.trim())
  const isAsked = text.length >= SHORTEST
  const { data, error, isFetching, refetch } = useQuery(searchQuery(text))
  const found = isAsked && data ? foundIn(data) : []
  useSayChanges(isAsked && data && !isFetching ? countOf(found.length, 'result') : undefined)
  return (
    <View style={styles.panel}>
      <View style={styles.search}>
        <View style={styles.field}>
          <SearchField
            autoFocus
            aria-label="Search what to tag"
            placeholder="Search trips, events, classes, pitches, stays…"
            value={typed}
            onChangeText={setTyped}
          />
        </View>
        <Pressable role="button" aria-label="Close" onPress={onClose} style={styles.close}>
          <Text style={type.h3}>✕</Text>
        </Pressable>
      </View>
      {found.map((one) => (
        <Pressable
          key={`${one.kind} ${one.id}`}
          role="button"
          aria-label={`Tag ${one.title}`}
          onPress={() => onPick(one)}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
        >
          <Text style={emoji(20)}>{one.kind === 'adventure' ? '🥾' : '📍'}</Text>
          <View style={styles.texts}>
            <Text numberOfLines={2} style={type.title}>
              {one.title}
            </Text>
            {one.subtitle ? <Text style={type.caption}>{one.subtitle}</Text> : null}
          </View>
        </Pressable>
      ))}
      {!isAsked ? (
        <Text style={type.caption}>
          Type at least 2 letters — e.g. “Mombasa”, “yoga”, “Kasarani”.
        </Text>
      ) : error ? (
        <>
          <ErrorText>{errorMessage(error)}</ErrorText>
          <TextLink title="Try again" onPress={() => void refetch()} />
        </>
      ) : found.length > 0 ? null : (
        <Text style={type.caption}>{isFetching ? 'Searching…' : `Nothing matches “${text}”.`}</Text>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  panel: {
    gap: space.sm,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
  },
  search: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1 },
  close: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 52,
    paddingVertical: space.xs,
  },
  pressed: { opacity: 0.6 },
  texts: { flex: 1 },
})
