/** Finds help articles for a question in people's own words: "money not back" finds refunds. */
import { SUPPORT_TOPIC_LABEL } from './support'

export type HelpArticle = { question: string; answer: string; topic: string }

/** Words that say nothing about the subject of a question. */
export const HELP_STOP_WORDS: readonly string[] = (
  'a an the i im my me we you your is are was be do does did can could how what when where ' +
  'why who which to of in on for at it and or if with not no didnt dont doesnt cant wont ' +
  'isnt wasnt arent get got have has there this that any about please help zuvo'
).split(' ')

/** What people call things, and the words that the articles use. */
export const HELP_SYNONYMS: Readonly<Record<string, readonly string[]>> = {
  kyc: ['verify', 'id'],
  verification: ['verify'],
  identity: ['id', 'verify'],
  passport: ['id'],
  money: ['refund', 'pay', 'wallet'],
  cash: ['pay', 'wallet'],
  charged: ['pay', 'fee'],
  charge: ['pay', 'fee'],
  price: ['fee', 'pay'],
  stk: ['prompt'],
  push: ['prompt'],
  popup: ['prompt'],
  pin: ['prompt'],
  cancellation: ['cancel'],
  refund: ['refund', 'cancel', 'back'],
  reimburse: ['refund'],
  late: ['longer', 'overtime'],
  extend: ['longer', 'overtime'],
  extra: ['overtime'],
  broke: ['damage'],
  broken: ['damage'],
  damaged: ['damage'],
  scratch: ['damage'],
  airbnb: ['stay'],
  house: ['stay'],
  apartment: ['stay'],
  room: ['stay'],
  host: ['owner', 'host'],
  ticket: ['ticket', 'event'],
  concert: ['event'],
  hike: ['adventure'],
  barber: ['service', 'provider'],
  salon: ['service', 'provider'],
  massage: ['service', 'provider'],
  photographer: ['service', 'provider'],
  chef: ['service', 'provider'],
  stylist: ['service', 'provider'],
  therapist: ['service', 'provider'],
  noshow: ['come', 'noshow'],
  come: ['come', 'arrive'],
  came: ['come', 'arrive'],
  arrive: ['come', 'check'],
  arrived: ['come', 'check'],
  scam: ['safety', 'outside'],
  fraud: ['safety', 'outside'],
  danger: ['safety'],
  unsafe: ['safety'],
  delete: ['delete', 'close'],
  remove: ['delete'],
  score: ['score'],
  rating: ['score', 'review'],
  payout: ['payout', 'paid'],
  earnings: ['payout', 'paid'],
  withdrawal: ['withdraw'],
  company: ['company', 'business'],
  business: ['company', 'business'],
  employer: ['company'],
  office: ['company'],
  work: ['company'],
  corporate: ['company'],
  staff: ['team', 'company'],
  employee: ['team', 'company'],
  colleague: ['team', 'company'],
  invoice: ['invoice', 'credit'],
  approve: ['approval'],
  approval: ['approval'],
  limit: ['limit'],
  budget: ['limit'],
  topup: ['top', 'wallet'],
}

const stopWords = new Set(HELP_STOP_WORDS)
/** Maps, as a question may hold "constructor" or another word that every object knows. */
const synonyms = new Map(Object.entries(HELP_SYNONYMS))
const topicLabels = new Map<string, string>(Object.entries(SUPPORT_TOPIC_LABEL))

/**
 * Lower case, without accents and punctuation: "Didn’t the host show-up?" is
 * "didnt the host showup".
 */
export const normaliseSearch = (text: string): string =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/\b([a-z]+)[-‐–]([a-z]+)\b/g, '$1$2')
    .replace(/[’']/g, '')
    .replace(/[^a-z0-9]+/g, ' ')
    .trim()

/** The articles that match, best first. A question without any telling word gives them all. */
export function searchHelp<Article extends HelpArticle>(
  articles: readonly Article[],
  query: string,
): Article[] {
  const terms = termsOf(query)
  if (terms.length === 0) return [...articles]

  return articles
    .map((article) => ({ article, score: scoreOf(article, terms) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ article }) => article)
}

// The question

type Term = {
  /** The stems that stand for it, its synonyms' too. */
  forms: string[]
  /** The last word may be half typed, so three letters are enough to begin another with. */
  prefixMin: 3 | 4
}

function termsOf(query: string): Term[] {
  const text = normaliseSearch(query).replace(/\b(no|didnt|never) ?show(ed)?( up)?\b/g, 'noshow')
  const words = text.split(' ').filter((word) => word !== '' && !stopWords.has(word))
  return [...new Set(words)].map((word, index, all) => ({
    forms: [...new Set([word, ...synonymsOf(word)].flatMap(stemsOf))],
    prefixMin: index === all.length - 1 ? 3 : 4,
  }))
}

const synonymsOf = (word: string): readonly string[] =>
  synonyms.get(word) ?? synonyms.get(singular(word)) ?? synonyms.get(stem(word)) ?? []

// The articles

function scoreOf({ question, answer, topic }: HelpArticle, terms: readonly Term[]): number {
  const inQuestion = stemsWithPairs(question)
  const inAnswer = stemsWithPairs(answer)
  const inTopic = wordsOf(`${topic} ${topicLabels.get(topic) ?? ''}`).flatMap(stemsOf)

  const scores = terms.map(
    (term) =>
      (isIn(inQuestion, term) ? 3 : 0) +
      (isIn(inTopic, term) ? 2 : 0) +
      (isIn(inAnswer, term) ? 1 : 0),
  )
  const total = scores.reduce((sum, score) => sum + score, 0)
  return scores.every((score) => score > 0) ? total + 10 : total
}

const isIn = (words: readonly string[], { forms, prefixMin }: Term): boolean =>
  words.some((word) =>
    forms.some((form) => word === form || (form.length >= prefixMin && word.startsWith(form))),
  )

const wordsOf = (text: string): string[] => normaliseSearch(text).split(' ')

/** Neighbours count as one word too, so that "check in" is found by "checkin". */
function stemsWithPairs(text: string): string[] {
  const words = wordsOf(text)
  const pairs = words.slice(1).map((word, index) => `${words[index]}${word}`)
  return [...words, ...pairs].flatMap(stemsOf)
}

// Words

/** "bookings" is found by "booking" and by "book". */
const stemsOf = (word: string): string[] => [...new Set([stem(word), stem(singular(word))])]

/** Without the ending of a verb or a plural: "cancelled" is "cancel", "passes" and "pass" "pas". */
function stem(word: string): string {
  const bare =
    word.length > 5 && word.endsWith('ing')
      ? word.slice(0, -3)
      : word.length > 4 && word.endsWith('ed')
        ? word.slice(0, -2)
        : singular(word)
  return bare.length > 3 ? bare.replace(/(.)\1$/, '$1') : bare
}

/** "adventures", "passes" and "companies" become "adventure", "pass" and "company". */
function singular(word: string): string {
  if (word.length <= 3 || !word.endsWith('s') || word.endsWith('ss')) return word
  if (/(ss|x|zz|ch|sh)es$/.test(word)) return word.slice(0, -2)
  return word.length > 4 && word.endsWith('ies') ? `${word.slice(0, -3)}y` : word.slice(0, -1)
}
