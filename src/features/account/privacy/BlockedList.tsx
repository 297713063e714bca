import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import type { BlockedPerson } from '@/core/api/records/people'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'
import { setRelation } from '@/entities/person/setRelation'

const blockedQuery = queryOptions({
  queryKey: ['wall-blocked'],
  queryFn: () => api<BlockedPerson[]>('GET', '/wall/blocked'),
})

/** Whom somebody keeps away from themselves, and the way to end it. */
export function BlockedList() {
  const blocked = useQuery(blockedQuery)
  return (
    <Card style={styles.card}>
      <Heading size="h3">Blocked and muted</Heading>
      <LoadState
        query={blocked}
        empty={
          <Text style={type.caption}>
            Nobody. To block or mute someone, use ⋯ on their post or profile.
          </Text>
        }
      >
        {(people) =>
          people?.map((person) => (
            <BlockedRow key={`${person.kind} ${person.handle}`} person={person} />
          ))
        }
      </LoadState>
    </Card>
  )
}

function BlockedRow({ person: { handle, name, kind } }: { person: BlockedPerson }) {
  const client = useQueryClient()
  const { run, busy } = useAction()
  const [is, end] = kind === 'block' ? ['Blocked', 'Unblock'] : ['Muted', 'Unmute']
  return (
    <View style={styles.row}>
      <View style={styles.who}>
        <Text style={type.body}>
          {name} <Text style={type.caption}>@{handle}</Text>
        </Text>
        <Text style={type.caption}>{is}</Text>
      </View>
      <Button
        title={end}
        variant="secondary"
        aria-label={`${end} ${name}`}
        loading={busy}
        style={styles.end}
        onPress={() =>
          void run(async () => {
            await setRelation(client, { handle, name, relation: kind, on: false })
          })
        }
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  who: { flex: 1 },
  end: { minHeight: 44, paddingHorizontal: space.lg },
})
