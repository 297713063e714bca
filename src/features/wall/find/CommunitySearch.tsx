import { useState, type ReactNode } from 'react'
import { useQuery } from '@tanstack/react-query'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { countOf, joined } from '@/core/format'
import { Caption } from '@/core/ui/Caption'
import { Loading } from '@/core/ui/Loading'
import { LoadFailed } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { SearchField } from '@/core/ui/SearchField'
import { colors, font, space, type } from '@/core/ui/theme'
import { useRested } from '@/core/ui/useRested'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { Avatar } from '@/entities/person/Avatar'
import { openNamed } from '@/entities/person/openHandle'
import {
  useHandleSuggestionsState,
  type HandleSuggestion,
} from '@/entities/person/useHandleSuggestions'
import { openTag } from '@/entities/post/PostText'
import { TeamBadge } from '@/entities/team/TeamBadge'

import { tagsQuery } from '../queries'

const MOST_TAGS = { found: 8, trending: 12 }

const GROUPS = [
  { kind: 'user', title: 'People' },
  { kind: 'company', title: 'Companies' },
  { kind: 'team', title: 'Teams' },
] as const

/** Finds people, companies, teams and tags by their names. */
export function CommunitySearch() {
  const [typed, setTyped] = useState('')
  const text = useRested(typed.trim().replace(/^[@#]/, ''), 200)
  const found = useHandleSuggestionsState(text)
  const tags = useQuery(tagsQuery(text))

  const items = text ? found.items : []
  const fitting = (tags.data?.items ?? []).slice(0, text ? MOST_TAGS.found : MOST_TAGS.trending)
  const isEmpty = items.length === 0 && fitting.length === 0
  const failure = (text && found.error) || tags.error
  const retry = () => Promise.all([found.refetch(), tags.refetch()])
  return (
    <View style={styles.page}>
      <View style={styles.field}>
        <SearchField
          autoFocus
          autoCapitalize="none"
          accessibilityLabel="Search the community"
          placeholder="Search people, teams, companies, #tags"
          value={typed}
          onChangeText={setTyped}
        />
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.results}>
        {text && found.loading && items.length === 0 ? <Loading /> : null}
        {isEmpty && failure ? <LoadFailed error={failure} onRetry={retry} /> : null}
        {isEmpty && !failure && text && found.settled && !tags.isFetching ? (
          <Text style={styles.hint}>
            {`Nothing found for “${text}”. Check the spelling, or try a name or @handle.`}
          </Text>
        ) : null}
        {isEmpty && !failure && !text && !tags.isLoading ? (
          <Text style={styles.hint}>Search for a person, a team, a company or a #tag.</Text>
        ) : null}

        {GROUPS.map(({ kind, title }) => {
          const rows = items.filter((item) => item.kind === kind)
          return rows.length > 0 ? (
            <Group key={kind} title={title}>
              {rows.map((item) => (
                <Found
                  key={item.id}
                  mark={<Mark {...item} />}
                  title={item.name}
                  text={joined(
                    `@${item.handle}`,
                    item.kind === 'company' ? 'Checked by ZUVO' : item.sub,
                  )}
                  onPress={() => openNamed(item)}
                />
              ))}
            </Group>
          ) : null
        })}
        {fitting.length > 0 ? (
          <Group title={text ? 'Tags' : 'Trending'}>
            {fitting.map(({ tag, posts }) => (
              <Found
                key={tag}
                mark={<Text style={styles.hash}>#</Text>}
                title={`#${tag}`}
                text={countOf(posts, 'post')}
                onPress={() => openTag(tag)}
              />
            ))}
          </Group>
        ) : null}
      </ScrollView>
    </View>
  )
}

function Mark({ kind, id, name }: HandleSuggestion) {
  if (kind === 'team') return <TeamBadge name={name} size={40} />
  return kind === 'company' ? <CompanyBadge name={name} /> : <Avatar id={id} name={name} />
}

const Group = ({ title, children }: { title: string; children: ReactNode }) => (
  <View>
    <View style={styles.caption}>
      <Caption>{title.toUpperCase()}</Caption>
    </View>
    {children}
  </View>
)

type FoundProps = { mark: ReactNode; title: string; text: string; onPress: () => void }

const Found = ({ mark, title, text, onPress }: FoundProps) => (
  <Pressable
    role="button"
    aria-label={`${title}, ${text}`}
    onPress={onPress}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    {mark}
    <View style={styles.texts}>
      <Text numberOfLines={1} style={type.title}>
        {title}
      </Text>
      <Text numberOfLines={1} style={type.caption}>
        {text}
      </Text>
    </View>
  </Pressable>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  field: { paddingHorizontal: space.lg, paddingVertical: space.sm },
  results: { flexGrow: 1, gap: space.lg, paddingBottom: space.xxl },
  hint: { ...type.bodyS, padding: space.lg },
  caption: { paddingHorizontal: space.lg, paddingVertical: space.xs },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 56,
    paddingHorizontal: space.lg,
    paddingVertical: space.xs,
  },
  pressed: { backgroundColor: colors.page },
  texts: { flex: 1 },
  hash: {
    ...type.h3,
    fontFamily: font.bold,
    width: 40,
    lineHeight: 40,
    textAlign: 'center',
    color: colors.forest,
    backgroundColor: colors.forestTint,
    borderRadius: 20,
    overflow: 'hidden',
  },
})
