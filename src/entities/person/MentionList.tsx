import { haptics } from '@/core/device/haptics'
import type { Writing } from '@/core/ui/useWriting'

import { insertMention, mentionAt } from './mentions'
import { SuggestionList } from './SuggestionList'
import { useHandleSuggestions, type HandleSuggestion } from './useHandleSuggestions'

type MentionListProps = {
  writing: Writing
  /** Gives who fits the letters typed, where not everybody can be mentioned. */
  among?: (typed: string) => HandleSuggestion[]
}

/** Whom somebody may be about to mention. Stands between the text and the keyboard. */
export function MentionList({ writing, among }: MentionListProps) {
  const { text, cursor, put } = writing
  const mention = mentionAt(text, cursor)
  const found = useHandleSuggestions(among ? null : mention?.query)
  return (
    <SuggestionList
      items={among ? (mention ? among(mention.query) : []) : found}
      onPick={({ handle }) => {
        haptics.selection()
        put(insertMention(text, cursor, handle))
      }}
    />
  )
}
