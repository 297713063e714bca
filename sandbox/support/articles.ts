import type { HelpArticle } from '@/core/api/records/support'
import { searchHelp, SUPPORT_TOPICS, type SupportTopic } from '@/rules'

import { idOf } from '../ids'
import { account, business, events, other, owners, safety } from './answers/others'
import { bookings, payments, refunds, services, stays } from './answers/renting'

/** A question in a line of its own, its answer below it, and an empty line before the next one. */
const ANSWERS: Record<SupportTopic, string> = {
  payments,
  bookings,
  refunds,
  stays,
  services,
  events,
  business,
  account,
  safety,
  owners,
  other,
}

const articlesOn = (topic: SupportTopic): HelpArticle[] =>
  ANSWERS[topic]
    .trim()
    .split('\n\n')
    .map((block) => {
      const [question = '', ...lines] = block.split('\n')
      return { id: idOf(`help:${question}`), question, answer: lines.join(' '), topic }
    })

const byTopic = SUPPORT_TOPICS.map(articlesOn)

/** What is asked most: the first question of each topic, then the second ones. */
export const ARTICLES: readonly HelpArticle[] = Array.from(
  { length: Math.max(...byTopic.map(({ length }) => length)) },
  (_, place) => byTopic.flatMap((articles) => articles[place] ?? []),
).flat()

/** The answers to a question in somebody’s own words, the best first. */
export const findArticles = (query: string, topic?: string): HelpArticle[] =>
  searchHelp(
    ARTICLES.filter((article) => !topic || article.topic === topic),
    query,
  )
