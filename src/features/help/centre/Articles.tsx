import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { HelpArticle } from '@/core/api/records/support'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Icon } from '@/core/ui/Icon'
import { LoadFailed } from '@/core/ui/LoadState'
import { Pressable } from '@/core/ui/Pressable'
import { Rows } from '@/core/ui/Rows'
import { TextLink } from '@/core/ui/TextLink'
import { colors, radius, space, type } from '@/core/ui/theme'
import { useSayChanges } from '@/core/ui/useSay'
import { SUPPORT_TOPIC_LABEL } from '@/rules'

import { Section } from './Section'
import type { HelpSearch } from './useHelpSearch'

/** So many show before anybody has looked for something. */
const POPULAR = 6

/** What the help centre answers, and the way to a person where it doesn’t. */
export function Articles({ search }: { search: HelpSearch }) {
  const { q, topic, error, articles = [], isAnswered, isFetching } = search
  const shown = q || topic ? articles : articles.slice(0, POPULAR)
  const title = titleOf(search)
  useSayChanges(q && isAnswered ? title : undefined)
  return (
    <Section title={title}>
      {error && shown.length === 0 ? (
        <LoadFailed error={error} onRetry={search.refetch} />
      ) : error ? (
        <ErrorText>{errorMessage(error)}</ErrorText>
      ) : null}
      {shown.length > 0 ? (
        <Rows>
          {shown.map((article) => (
            <Article
              key={article.id}
              article={article}
              isOpen={search.isOpen(article)}
              onPress={() => search.toggle(article)}
            />
          ))}
        </Rows>
      ) : isAnswered && !isFetching ? (
        <NoAnswer search={search} />
      ) : null}
    </Section>
  )
}

function titleOf({ q, topic, articles = [], isAnswered }: HelpSearch) {
  // An earlier answer says nothing about what is looked for now.
  if (q && isAnswered) return `${countOf(articles.length, 'answer')} for “${q}”`
  return q || topic ? 'Questions' : 'Popular questions'
}

type ArticleProps = { article: HelpArticle; isOpen: boolean; onPress: () => void }

function Article({ article: { question, answer, topic }, isOpen, onPress }: ArticleProps) {
  const askAboutThis = () =>
    router.push({ pathname: '/help/new', params: { topic, message: `About “${question}”: ` } })
  return (
    <View>
      <Pressable role="button" aria-expanded={isOpen} onPress={onPress} style={styles.question}>
        <Text style={styles.title}>{question}</Text>
        <View style={isOpen && styles.turned}>
          <Icon name="chevronRight" size={18} color={colors.placeholder} />
        </View>
      </Pressable>
      {isOpen ? (
        <View style={styles.answer}>
          <Text style={type.body}>{answer}</Text>
          <TextLink title="Still stuck? Ask us about this ›" onPress={askAboutThis} />
        </View>
      ) : null}
    </View>
  )
}

function NoAnswer({ search: { q, topic, text, choose } }: { search: HelpSearch }) {
  const where = topic ? ` in ${SUPPORT_TOPIC_LABEL[topic]}` : ''
  const askPerson = () =>
    router.push({
      pathname: '/help/new',
      params: { ...(topic && { topic }), ...(q && { message: text.trim() }) },
    })
  return (
    <View style={styles.none}>
      <Icon name="help" size={28} color={colors.muted} />
      <Text style={styles.reason}>
        {q ? `No answers for “${q}”${where}.` : 'No answers here yet.'}
      </Text>
      {topic && q ? (
        <Button
          variant="secondary"
          title="Search all topics"
          onPress={() => choose(undefined)}
          style={styles.wide}
        />
      ) : null}
      <Button title="Ask a person" onPress={askPerson} style={styles.wide} />
    </View>
  )
}

const styles = StyleSheet.create({
  question: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 52,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  title: { ...type.title, flex: 1 },
  turned: { transform: [{ rotate: '90deg' }] },
  answer: { gap: space.md, paddingHorizontal: space.md, paddingBottom: space.lg },
  none: {
    alignItems: 'center',
    gap: space.md,
    padding: space.xl,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  reason: { ...type.body, textAlign: 'center' },
  wide: { alignSelf: 'stretch' },
})
