import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { Text, View } from 'react-native'

import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Heading } from '@/core/ui/Heading'
import { type } from '@/core/ui/theme'
import { Papers } from '@/entities/listing/Papers'
import { papersQuery } from '@/entities/listing/usePapers'
import {
  AIRCRAFT_DOCUMENT_KINDS,
  AIRCRAFT_DOCUMENT_LABEL,
  AIRCRAFT_REQUIRED_DOCUMENTS,
  type AircraftDocumentKind,
} from '@/rules'

const REQUIRED: readonly AircraftDocumentKind[] = AIRCRAFT_REQUIRED_DOCUMENTS

const PAPERS = AIRCRAFT_DOCUMENT_KINDS.map((kind) => ({
  kind,
  label: `${AIRCRAFT_DOCUMENT_LABEL[kind]}${REQUIRED.includes(kind) ? '' : ' (optional)'}`,
}))

/** What an operator shows ZUVO before its aircraft can be chartered. */
export function AircraftPapers() {
  const { id, fresh } = useLocalSearchParams<{ id: string; fresh?: string }>()
  const { data: papers = [] } = useQuery(papersQuery(id))
  const hasAll = REQUIRED.every((kind) => papers.some((paper) => paper.kind === kind))
  return (
    <BarPage>
      <BarContent>
        <View>
          <Heading size="h2">Operator papers</Heading>
          <Text style={type.bodyS}>
            ZUVO lists aircraft only from KCAA-licensed charter operators. Add a clear photo of each
            — only you and ZUVO see them. Your listing goes live once they’re accepted.
          </Text>
        </View>
        <Papers listingId={id} papers={PAPERS} />
        <Text style={type.caption}>
          Your pilot flies every trip. The aircraft is covered by your own aviation insurance —
          ZUVO’s damage cover and deposits don’t apply to air charter.
        </Text>
      </BarContent>
      {fresh === '1' ? (
        <BottomBar>
          <Button
            title={hasAll ? 'Next: add photos →' : 'Add photos now, papers later →'}
            onPress={() =>
              router.replace({ pathname: '/owner/photos/[id]', params: { id, fresh: '1' } })
            }
          />
        </BottomBar>
      ) : null}
    </BarPage>
  )
}
