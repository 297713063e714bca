import { View } from 'react-native'

import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'

import { PaperRow } from './PaperRow'
import { usePapers } from './usePapers'

type PapersProps = {
  listingId: string
  /** What ZUVO asks for, in this order. */
  papers: readonly { kind: string; label: string }[]
}

/** The papers that a place needs, each with its status and the way to send it. */
export function Papers({ listingId, papers }: PapersProps) {
  const { query, picker } = usePapers(listingId)
  const { items, error, add, retry } = picker
  const isRefused = Boolean(error) && !items.some(({ state }) => state === 'failed')
  return (
    <LoadState query={query}>
      {(known) => (
        <View style={{ gap: space.md }}>
          {papers.map(({ kind, label }) => (
            <PaperRow
              key={kind}
              label={label}
              paper={known.findLast((paper) => paper.kind === kind)}
              shot={items.find(({ slot }) => slot === kind)}
              onUpload={() => void add('library', { slot: kind })}
              onRetry={() => void retry()}
            />
          ))}
          {isRefused && <ErrorText>{error}</ErrorText>}
        </View>
      )}
    </LoadState>
  )
}
