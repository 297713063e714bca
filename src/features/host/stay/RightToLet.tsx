import { useState } from 'react'
import { View } from 'react-native'

import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'
import { PaperRow } from '@/entities/listing/PaperRow'
import { usePapers } from '@/entities/listing/usePapers'
import { STAY_DOCUMENT_KINDS, STAY_DOCUMENT_LABEL, type StayDocumentKind } from '@/rules'

import { FormPart } from './FormPart'

const labelOf = (kind: string) =>
  (STAY_DOCUMENT_LABEL as Partial<Record<string, string>>)[kind] ?? kind

/** The papers that prove that the host may let the place, and the way to send one. */
export function RightToLet({ listingId }: { listingId: string }) {
  const [kind, setKind] = useState<StayDocumentKind>('lease')
  const { query, picker } = usePapers(listingId)
  const { items, error, add } = picker
  const retry = () => void picker.retry()
  const choose = (wanted?: string) => () => void add('library', { slot: wanted })
  const shotOf = (wanted: string) => items.find(({ slot }) => slot === wanted)
  const refused = error && !items.some(({ state }) => state === 'failed')
  return (
    <FormPart
      title="Proof you can let this place"
      note="A photo of one of these. ZUVO checks it before the stay goes live — only you and ZUVO ever see it."
    >
      <Choices values={STAY_DOCUMENT_KINDS} labelOf={labelOf} selected={kind} onPick={setKind} />
      {refused ? <ErrorText>{error}</ErrorText> : null}
      <Button
        title="Add a photo of it"
        variant="secondary"
        loading={picker.uploading}
        onPress={choose(kind)}
      />
      <LoadState query={query}>
        {(papers) => {
          const isNewest = (index: number) =>
            !papers.some((paper, later) => later > index && paper.kind === papers[index]?.kind)
          const first = items.filter(({ slot }) => papers.every((paper) => paper.kind !== slot))
          return (
            <View style={{ gap: space.md }}>
              {papers.map((paper, index) => {
                const shot = isNewest(index) ? shotOf(paper.kind) : undefined
                return (
                  <PaperRow
                    key={paper.id}
                    label={labelOf(paper.kind)}
                    paper={paper}
                    shot={shot}
                    onUpload={shot && choose(paper.kind)}
                    onRetry={retry}
                  />
                )
              })}
              {first.map((shot) => (
                <PaperRow
                  key={shot.key}
                  label={labelOf(shot.slot ?? '')}
                  shot={shot}
                  onUpload={choose(shot.slot)}
                  onRetry={retry}
                />
              ))}
            </View>
          )
        }}
      </LoadState>
    </FormPart>
  )
}
