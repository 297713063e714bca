import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { BookingCondition } from '@/core/api/records/condition'
import { Card } from '@/core/ui/Card'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors, type as text } from '@/core/ui/theme'
import { conditionQuery } from '@/entities/booking/queries'
import type { ConditionRecordType } from '@/rules'

import { CaptureForm } from './CaptureForm'
import { wordFor } from './conditionState'
import { RecordView } from './RecordView'

/** While the photos are looked through for damage. */
const POLL_MS = 4000

/** The photos of a car or venue before it is used, or after: taken by its owner, signed by the renter. */
export function ConditionScreen() {
  const params = useLocalSearchParams<{ id: string; type?: string }>()
  const type = params.type === 'return' ? 'return' : 'checkout'
  const query = useQuery({
    ...conditionQuery(params.id),
    refetchInterval: ({ state }) =>
      state.data?.return?.ai?.status === 'pending' ? POLL_MS : false,
  })
  const { data } = query
  const record = data?.[type]
  return (
    <>
      {data ? <Stack.Screen options={{ title: `${wordFor(data.group, type)} record` }} /> : null}
      {/* Each new state begins at its top, where it says what has changed. */}
      <Screen
        key={record ? `signed: ${record.signed}` : 'none'}
        edges={['bottom']}
        background={colors.page}
      >
        <LoadState query={query}>
          {(condition) => <Content bookingId={params.id} type={type} condition={condition} />}
        </LoadState>
      </Screen>
    </>
  )
}

export type RecordProps = {
  bookingId: string
  type: ConditionRecordType
  condition: BookingCondition
}

function Content(props: RecordProps) {
  const { type, condition } = props
  const record = condition[type]
  if (record) return <RecordView {...props} record={record} />
  if (condition.isOwner) return <CaptureForm {...props} />
  return (
    <Card>
      <Text style={text.body}>{`The owner hasn’t taken the ${type} photos yet.`}</Text>
    </Card>
  )
}
