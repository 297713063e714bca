import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'

import { Button } from './Button'
import { ErrorText } from './ErrorText'
import { Live } from './Live'
import { Loading } from './Loading'
import { Prose } from './Prose'
import { space, type } from './theme'

/** What a query's result tells about itself. */
export type Loadable<Data> = {
  data: Data | undefined
  error: unknown
  refetch: () => unknown
}

type LoadStateProps<Data> = {
  query: Loadable<Data>
  /** Stands in place of the content when there is certainly none; usually an `Empty`. */
  empty?: ReactNode
  /** By default a list without entries, or null, is empty. */
  isEmpty?: (data: Data) => boolean
  /** Left out where only the state is drawn, as in the empty slot of a list. */
  children?: (data: Data) => ReactNode
}

/**
 * Draws what a query has: its content, also when a later refresh failed; else why there is none.
 * A failure is never told as an empty reply.
 *
 *     <LoadState query={passes} empty={<Empty title="No passes yet" />}>
 *       {(list) => list.map((pass) => <PassCard key={pass.id} pass={pass} />)}
 *     </LoadState>
 */
export function LoadState<Data>({
  query: { data, error, refetch },
  empty,
  isEmpty = hasNothing,
  children,
}: LoadStateProps<Data>) {
  const nothing = data === undefined || (empty !== undefined && isEmpty(data))
  if (!nothing) return children?.(data)
  if (error) return <LoadFailed error={error} onRetry={refetch} />
  return data === undefined ? <Loading /> : empty
}

const hasNothing = (data: unknown) => data === null || (Array.isArray(data) && data.length === 0)

type LoadFailedProps = { error: unknown; onRetry: () => unknown }

/** Says why something couldn't be loaded, with "Try again". */
export function LoadFailed({ error, onRetry }: LoadFailedProps) {
  return (
    <View style={styles.failed}>
      <Live>
        <Prose style={styles.reason}>{errorMessage(error)}</Prose>
      </Live>
      <Button title="Try again" variant="secondary" onPress={() => void onRetry()} />
    </View>
  )
}

type Refreshable = Pick<Loadable<unknown>, 'data' | 'error'>

/** Says above older data why there are no newer ones. Without any, `LoadState` tells of the failure. */
export const RefreshFailed = ({ query: { data, error } }: { query: Refreshable }) => (
  <ErrorText>{data !== undefined && error ? errorMessage(error) : null}</ErrorText>
)

const styles = StyleSheet.create({
  failed: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.lg,
    padding: space.xxxl,
  },
  reason: { ...type.body, textAlign: 'center', maxWidth: 300 },
})
