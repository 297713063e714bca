import { queryOptions, useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { track } from '@/core/analytics'
import { api, at } from '@/core/api/client'
import type { SearchResults } from '@/core/api/records/search'
import type { Position } from '@/core/device/location'
import { useKnownPlace } from '@/core/device/useKnownPlace'
import { countOf } from '@/core/format/figures'
import { useWaitBehind } from '@/core/nav/useWaitBehind'
import { Caption } from '@/core/ui/Caption'
import { Chip } from '@/core/ui/Chip'
import { LoadFailed } from '@/core/ui/LoadState'
import { SearchField } from '@/core/ui/SearchField'
import { CATEGORY_KEYS, category, type CategoryKey, colors, space, type } from '@/core/ui/theme'
import { useRested } from '@/core/ui/useRested'
import { useSayChanges } from '@/core/ui/useSay'
import { ADVENTURE_COLOR } from '@/entities/activity/looks'
import { openNamed } from '@/entities/person/openHandle'
import { SuggestionList } from '@/entities/person/SuggestionList'
import {
  useHandleSuggestionsState,
  type HandleSuggestion,
} from '@/entities/person/useHandleSuggestions'
import { RecentlyViewed } from '@/entities/viewed/RecentlyViewed'

import { RecentSearches } from './RecentSearches'
import { countIn, Results } from './Results'
import { useRecentSearches } from './useRecentSearches'

type Group = CategoryKey | 'adventure'
type Wanted = { text: string; group: Group | null; here: Position | null }

const SHORTEST = 2
const BROWSED = [['search']] as const

const searchQuery = ({ text, group, here }: Wanted) =>
  queryOptions({
    queryKey: ['search', text, group ?? '', here?.lat ?? '', here?.lng ?? ''],
    queryFn: () =>
      api<SearchResults>('GET', at`/search${{ q: text, group, lat: here?.lat, lng: here?.lng }}`),
    enabled: text.length >= SHORTEST && !text.startsWith('@'),
  })

/** One box that finds places, activities, teams, companies and people. */
export function Search() {
  const [typed, setTyped] = useState('')
  const [group, setGroup] = useState<Group | null>(null)
  const here = useKnownPlace()
  const recent = useRecentSearches()

  const said = typed.trim()
  const handle = said.replace(/^@/, '')
  const suggested = useHandleSuggestionsState(handle)
  const people = suggested.items
  const text = useRested(said)
  const search = useQuery(searchQuery({ text, group, here }))
  useWaitBehind(BROWSED)
  const found = text === said ? search.data : undefined
  const count = found ? countIn(found) : said.startsWith('@') ? 0 : undefined
  useSayChanges(
    suggested.settled && count !== undefined ? countOf(people.length + count, 'result') : undefined,
  )

  const submit = () => {
    if (said === '') return
    recent.remember(said)
    track('search', { group: group ?? 'all', length: said.length })
  }
  const pick = (item: HandleSuggestion) => {
    recent.remember(said)
    openNamed(item)
  }
  return (
    <View style={styles.screen}>
      <View style={styles.bar}>
        <View style={styles.inset}>
          <SearchField
            autoFocus
            value={typed}
            onChangeText={setTyped}
            onSubmitEditing={submit}
            placeholder="Search pitches, cars, venues, hikes, teams, @people…"
          />
        </View>
        <GroupChips chosen={group} onChoose={setGroup} />
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.found}>
        {people.length > 0 ? (
          <View style={styles.people}>
            <Caption>PEOPLE & TEAMS</Caption>
            <SuggestionList items={people} onPick={pick} max={8} />
          </View>
        ) : !said.startsWith('@') ? null : suggested.error ? (
          <LoadFailed error={suggested.error} onRetry={suggested.refetch} />
        ) : suggested.settled ? (
          <Text style={type.bodyS}>No people or teams match “{said}”.</Text>
        ) : null}
        {text.length < SHORTEST && people.length === 0 ? (
          <>
            <RecentlyViewed />
            <RecentSearches {...recent} onPick={setTyped} />
          </>
        ) : null}
        {search.error && !search.data ? (
          <LoadFailed error={search.error} onRetry={search.refetch} />
        ) : null}
        {search.data ? (
          <Results
            found={search.data}
            text={text}
            hasPeople={people.length > 0}
            onWiden={group ? () => setGroup(null) : undefined}
            onOpen={() => recent.remember(text)}
          />
        ) : null}
      </ScrollView>
    </View>
  )
}

type GroupChipsProps = { chosen: Group | null; onChoose: (group: Group | null) => void }

function GroupChips({ chosen, onChoose }: GroupChipsProps) {
  const chip = (key: Group, label: string, color: string) => (
    <Chip
      key={key}
      label={label}
      color={color}
      selected={chosen === key}
      onPress={() => onChoose(chosen === key ? null : key)}
    />
  )
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.chips}
    >
      {CATEGORY_KEYS.map((key) => {
        const { icon, label, color } = category[key]
        return chip(key, `${icon} ${label}`, color)
      })}
      {chip('adventure', '🥾 Adventures', ADVENTURE_COLOR)}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.page },
  bar: {
    gap: space.md,
    paddingVertical: space.md,
    borderBottomWidth: 1,
    borderBottomColor: colors.border,
    backgroundColor: colors.white,
  },
  inset: { paddingHorizontal: space.lg },
  chips: { gap: space.sm, paddingHorizontal: space.lg },
  found: { gap: space.md, padding: space.lg, paddingBottom: space.xxxl },
  people: { gap: space.sm },
})
