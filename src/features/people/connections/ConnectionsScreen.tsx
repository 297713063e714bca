import { useQuery, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { PersonConnection } from '@/core/api/records/people'
import { fetchAfter } from '@/core/cache/afterChange'
import { formatDate } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Caption } from '@/core/ui/Caption'
import { isSure, tell } from '@/core/ui/dialog'
import { Empty } from '@/core/ui/Empty'
import { QueryList } from '@/core/ui/QueryList'
import { colors, space, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { NamedRow } from '@/entities/person/NamedRow'
import { openPerson } from '@/entities/person/openHandle'
import { connectionsQuery } from '@/entities/person/queries'

import { MessageButton } from '../MessageButton'
import { RemoveButton } from '../RemoveButton'
import { SettingSwitch } from '../SettingSwitch'

const KIND_EMOJI: Readonly<Record<string, string>> = {
  event: '🎉',
  class: '🧘',
  adventure: '🥾',
  match: '⚽',
  booking: '👥',
}

/** The people whom somebody has been to things with. */
export function ConnectionsScreen() {
  const client = useQueryClient()
  const connections = useQuery(connectionsQuery)
  useReloadOnFocus(connections)
  const { people = [], hidden } = connections.data ?? {}

  const remove = async ({ id, name }: PersonConnection) => {
    const sure = await isSure({
      title: `Remove ${name}?`,
      message: 'They come off your connections. They aren’t told.',
      yes: 'Remove',
    })
    if (!sure) return
    const gone = api('POST', at`/people/connections/${id}/remove`)
    await fetchAfter(client, connectionsQuery.queryKey, gone).catch((failure: unknown) =>
      tell('Couldn’t remove', errorMessage(failure)),
    )
  }
  return (
    <QueryList
      query={connections}
      data={people}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <Known person={item} onRemove={() => void remove(item)} />}
      style={styles.page}
      ListHeaderComponent={
        <View style={styles.head}>
          <Text style={type.bodyS}>
            People you’ve been to an event, class or adventure with, played a match with, or checked
            into a team booking with. They appear once it has started.
          </Text>
          <SettingSwitch
            inverted
            title="Show me in connections"
            text="Off: you don’t appear in other people’s connections, and you won’t see yours."
            setting="hide_from_connections"
          />
          {people.length > 0 ? (
            <Caption>{countOf(people.length, 'connection').toUpperCase()}</Caption>
          ) : null}
        </View>
      }
      empty={
        hidden ? (
          <Empty
            title="Connections are off"
            body="Turn on “Show me in connections” to see the people you’ve been to things with."
          />
        ) : (
          <Empty
            title="No connections yet"
            body="Go to an event, class or adventure — the people you went with show up here."
          />
        )
      }
    />
  )
}

type KnownProps = { person: PersonConnection; onRemove: () => void }

const Known = ({ person, onRemove }: KnownProps) => {
  const { id, name, handle, shared, lastKind, lastTitle, lastAt } = person
  return (
    <NamedRow
      mark={<Avatar id={id} name={name} />}
      name={name}
      lines={[
        joined(
          `${KIND_EMOJI[lastKind] ?? '✨'} ${lastTitle}`,
          formatDate(lastAt),
          shared > 1 && `${shared} together`,
        ),
      ]}
      onPress={() => handle && openPerson(handle)}
      label={`${name}, ${shared} together`}
      hint="Long-press to remove"
      onLongPress={onRemove}
    >
      <MessageButton id={id} name={name} />
      <RemoveButton label={`Remove ${name}`} onPress={onRemove} />
    </NamedRow>
  )
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.page },
  head: { gap: space.lg, padding: space.lg },
})
