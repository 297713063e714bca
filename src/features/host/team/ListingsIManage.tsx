import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { ManagerInvite, PlaceIManage } from '@/core/api/records/staff'
import { takeReply } from '@/core/cache/afterChange'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { AnswerButtons, type Answer } from '@/core/ui/AnswerButtons'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Card } from '@/core/ui/Card'
import { LoadState } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { font, type } from '@/core/ui/theme'
import { managerInvitesQuery } from '@/entities/staff/queries'

const placesQuery = queryOptions({
  queryKey: ['team-listings'],
  queryFn: () => api<PlaceIManage[]>('GET', '/team/listings'),
})

/** The places that somebody runs for others, and who else asks them to. */
export function ListingsIManage() {
  const invites = useQuery(managerInvitesQuery)
  const places = useQuery(placesQuery)
  useReloadOnFocus(invites, places)
  return (
    <BarPage>
      <BarContent>
        <LoadState query={invites}>
          {(all) => {
            const open = all.filter(({ status }) => status === 'invited')
            const nothing = (
              <Text style={type.bodyS}>
                Nothing here yet. When an owner adds you as a manager, it shows up here.
              </Text>
            )
            return (
              <>
                {open.map((invite) => (
                  <InviteCard key={invite.id} invite={invite} />
                ))}
                <LoadState query={places} empty={open.length === 0 ? nothing : null}>
                  {(run) => run.map((place) => <PlaceCard key={place.id} place={place} />)}
                </LoadState>
              </>
            )
          }}
        </LoadState>
      </BarContent>
    </BarPage>
  )
}

function InviteCard({ invite: { id, owner, listings } }: { invite: ManagerInvite }) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const send = async (answer: Answer) => {
    const left = await api<ManagerInvite[]>('POST', at`/team/${id}/${answer}`)
    // The invitation stands until its places do: between them it would read "Nothing here yet".
    await client.invalidateQueries({ queryKey: placesQuery.queryKey })
    return left
  }
  const what = listings === 'all' ? 'all their listings' : `${listings} of their listings`
  return (
    <Notice
      tone="forest"
      title={`${owner || 'An owner'} added you as a manager`}
      text={`You’d run ${what}: calendar, prices, photos, quotes. Their money stays theirs.`}
    >
      <AnswerButtons
        yes="Accept"
        busy={busy}
        error={error}
        onAnswer={(answer) =>
          run(() => takeReply(client, managerInvitesQuery.queryKey, send(answer)))
        }
      />
    </Notice>
  )
}

const PlaceCard = ({ place: { id, title, owner, status } }: { place: PlaceIManage }) => (
  <Card onPress={() => router.push({ pathname: '/owner/manage/[id]', params: { id } })}>
    <Text style={styles.owner}>{`${owner || 'Owner'} · ${status}`.toUpperCase()}</Text>
    <Text style={type.title}>{title}</Text>
  </Card>
)

const styles = StyleSheet.create({
  owner: { ...type.caption, fontFamily: font.bold },
})
