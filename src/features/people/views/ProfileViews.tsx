import { useQuery } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import type { ProfileViews as Views } from '@/core/api/records/people'
import { dateAndTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { Figure } from '@/core/ui/Figure'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { QueryList } from '@/core/ui/QueryList'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { Avatar } from '@/entities/person/Avatar'
import { NamedRow } from '@/entities/person/NamedRow'
import { openPerson } from '@/entities/person/openHandle'
import { profileViewsQuery } from '@/entities/person/queries'
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/rules'

import { SettingSwitch } from '../SettingSwitch'

type Viewer = Views['viewers'][number]

/** Who has looked at the person’s profile. */
export function ProfileViews() {
  const views = useQuery(profileViewsQuery)
  useReloadOnFocus(views)
  const { data } = views
  return (
    <QueryList
      query={views}
      data={data?.viewers}
      keyExtractor={({ id }) => id}
      renderItem={renderViewer}
      style={styles.page}
      ListHeaderComponent={
        <View style={styles.head}>
          {data ? <Counts views={data} /> : null}
          <SettingSwitch
            title="Browse privately"
            text="When you open someone’s profile they see “someone browsing privately” instead of your name."
            setting="browse_privately"
          />
          {data?.viewers.length ? <Caption>WHO VIEWED YOUR PROFILE</Caption> : null}
        </View>
      }
      empty={
        data?.browsePrivately ? (
          <></>
        ) : (
          <Empty
            title="No views yet"
            body="When people open your player profile from the Community wall, they show up here."
          />
        )
      }
    />
  )
}

function Counts({ views: { total, thisWeek, privateCount, browsePrivately } }: { views: Views }) {
  return (
    <>
      <View style={styles.tiles}>
        {[
          { count: total, text: 'people · 30 days' },
          { count: thisWeek, text: 'this week' },
        ].map(({ count, text }) => (
          <Card key={text} style={styles.tile}>
            <Figure value={count} label={text} />
          </Card>
        ))}
      </View>
      {browsePrivately ? (
        <Notice
          tone="grey"
          text="You’re browsing privately, so you see how many people viewed you but not who. Turn it off below to see names — they’ll see you too."
        />
      ) : privateCount > 0 ? (
        <Prose style={type.bodyS}>
          {`👤 ${privateCount} ${privateCount === 1 ? 'person was' : 'people were'} browsing privately.`}
        </Prose>
      ) : null}
    </>
  )
}

/** "12 min ago"; after a day, its date. */
function viewedText(at: string, now: number) {
  const passed = now - Date.parse(at)
  if (passed >= DAY_MS) return dateAndTime(at)
  const minutes = Math.round(passed / MINUTE_MS)
  return minutes < 60 ? `${Math.max(1, minutes)} min ago` : `${Math.round(passed / HOUR_MS)} h ago`
}

function ViewerRow({ viewer: { id, name, handle, band, visits, at } }: { viewer: Viewer }) {
  const viewed = viewedText(at, useNow(60_000))
  return (
    <NamedRow
      mark={<Avatar id={id} name={name} />}
      name={name}
      lines={[joined(handle && `@${handle}`, band, visits > 1 && `${visits} visits`)]}
      onPress={() => handle && openPerson(handle)}
      label={`${name}, viewed ${viewed}`}
    >
      <Prose style={type.caption}>{viewed}</Prose>
    </NamedRow>
  )
}

const renderViewer = ({ item }: { item: Viewer }) => <ViewerRow viewer={item} />

const styles = StyleSheet.create({
  page: { backgroundColor: colors.page },
  head: { gap: space.lg, padding: space.lg },
  tiles: { flexDirection: 'row', gap: space.md },
  tile: { flex: 1 },
})
