import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'

import type { HelpArticle } from '@/core/api/records/support'
import { useRested } from '@/core/ui/useRested'
import type { SupportTopic } from '@/rules'

import { articlesQuery } from './queries'

const REST_MS = 250

/** The id of the answer that somebody has opened; null once they have closed one. */
type Opened = string | null | undefined

/** What somebody looks for in the help centre, and the answers to it. */
export function useHelpSearch() {
  const [text, setText] = useState('')
  const [topic, setTopic] = useState<SupportTopic>()
  const [opened, setOpened] = useState<Opened>()
  /** What the return key was pressed on, which needn’t rest. */
  const [entered, setEntered] = useState('')

  const typed = text.trim()
  const rested = useRested(typed, REST_MS)
  const q = entered === typed ? typed : rested

  const { data, error, isFetching, refetch } = useQuery(articlesQuery(q, topic))
  // Until there is an answer, or when none comes, the last one stays.
  const [last, setLast] = useState<HelpArticle[]>()
  if (data && data !== last) setLast(data)

  /** The best answer of a search opens by itself, until somebody closes it. */
  const isOpen = ({ id }: HelpArticle) =>
    id === opened || (opened === undefined && q !== '' && id === data?.[0]?.id)

  return {
    text,
    q,
    topic,
    error,
    isFetching,
    refetch,
    isOpen,
    articles: data ?? last,
    /** The articles answer what is looked for now. */
    isAnswered: data !== undefined,
    type: (next: string) => {
      setText(next)
      setOpened(undefined)
    },
    enter: () => setEntered(typed),
    choose: (next?: SupportTopic) => {
      setTopic(next)
      setOpened(undefined)
    },
    toggle: (article: HelpArticle) => setOpened(isOpen(article) ? null : article.id),
  }
}

export type HelpSearch = ReturnType<typeof useHelpSearch>
