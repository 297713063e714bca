import { useQuery } from '@tanstack/react-query'
import { useState, type ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Caption } from '@/core/ui/Caption'
import { Loading } from '@/core/ui/Loading'
import { LoadFailed } from '@/core/ui/LoadState'
import { SearchField } from '@/core/ui/SearchField'
import { colors, font, space, type } from '@/core/ui/theme'
import { useRested } from '@/core/ui/useRested'
import { useSayChanges } from '@/core/ui/useSay'
import { CompanyBadge } from '@/entities/company/CompanyBadge'
import { Avatar } from '@/entities/person/Avatar'
import { NamedRow } from '@/entities/person/NamedRow'
import { openNamed } from '@/entities/person/openHandle'
import {
  useHandleSuggestionsState,
  type HandleSuggestion,
} from '@/entities/person/useHandleSuggestions'
import { openTag } from '@/entities/post/PostText'
import { TeamBadge } from '@/entities/team/TeamBadge'

import { tagsQuery } from '../queries'

/** People and tags are looked for together, once typing has rested for so long. */
const REST_MS = 200
const MOST_TAGS = { found: 8, trending: 12 }

const GROUPS = [
  { kind: 'user', title: 'People' },
  { kind: 'company', title: 'Companies' },
  { kind: 'team', title: 'Teams' },
] as const

/** Finds people, companies, teams and tags by their names. */
export function CommunitySearch() {
  const [typed, setTyped] = useState('')
  const wanted = typed.trim().replace(/^[@#]/, '')
  const text = useRested(wanted, REST_MS)
  const found = useHandleSuggestionsState(wanted, 'all', undefined, REST_MS)
  const tags = useQuery(tagsQuery(text))

  const items = text ? found.items : []
  const fitting = (tags.data?.items ?? []).slice(0, text ? MOST_TAGS.found : MOST_TAGS.trending)
  const isEmpty = items.length === 0 && fitting.length === 0
  const isAnswered = text !== '' && found.settled && !tags.isFetching
  const failure = (text && found.error) || tags.error
  const retry = () => Promise.all([found.refetch(), tags.refetch()])
  useSayChanges(
    isAnswered && !failure ? countOf(items.length + fitting.length, 'result') : undefined,
  )
  return (
    <View style={styles.page}>
      <View style={styles.field}>
        <SearchField
          autoFocus
          autoCapitalize="none"
          aria-label="Search the community"
          placeholder="Search people, teams, companies, #tags"
          value={typed}
          onChangeText={setTyped}
        />
      </View>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.results}>
        {text && found.loading && items.length === 0 ? <Loading /> : null}
        {isEmpty && failure ? <LoadFailed error={failure} onRetry={retry} /> : null}
        {isEmpty && !failure && isAnswered ? (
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
                <NamedRow
                  key={item.id}
                  mark={<Mark {...item} />}
                  name={item.name}
                  lines={[aboutOf(item)]}
                  label={`${item.name}, ${aboutOf(item)}`}
                  onPress={() => openNamed(item)}
                />
              ))}
            </Group>
          ) : null
        })}
        {fitting.length > 0 ? (
          <Group title={text ? 'Tags' : 'Trending'}>
            {fitting.map(({ tag, posts }) => (
              <NamedRow
                key={tag}
                mark={<Text style={styles.hash}>#</Text>}
                name={`#${tag}`}
                lines={[countOf(posts, 'post')]}
                label={`#${tag}, ${countOf(posts, 'post')}`}
                onPress={() => openTag(tag)}
              />
            ))}
          </Group>
        ) : null}
      </ScrollView>
    </View>
  )
}

const aboutOf = ({ kind, handle, sub }: HandleSuggestion) =>
  joined(`@${handle}`, kind === 'company' ? 'Checked by ZUVO' : sub)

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

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  field: { paddingHorizontal: space.lg, paddingVertical: space.sm },
  results: { flexGrow: 1, gap: space.lg, paddingBottom: space.xxl },
  hint: { ...type.bodyS, padding: space.lg },
  caption: { paddingHorizontal: space.lg, paddingVertical: space.xs },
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
