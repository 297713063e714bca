import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import type { HostedAdventure } from '@/core/api/records/activity'
import { serverNow } from '@/core/api/serverClock'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { createOnce } from '@/core/forms/createOnce'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { tell } from '@/core/ui/dialog'
import { hostedActivitiesQuery } from '@/entities/activity/queries'
import {
  eatDateOf,
  weeklySessionStarts,
  type AdventureKind,
  type DateText,
  type DayFromSunday,
} from '@/rules'

import { keptWithDate } from './reading'

type Body = { title: string; type: string } & (
  { start_at: string } | { weekdays: readonly DayFromSunday[]; start_time: string }
)

/** When people can first go to it. */
const firstStart = (body: Body) =>
  'start_at' in body
    ? Date.parse(body.start_at)
    : weeklySessionStarts(body.weekdays, body.start_time, serverNow())[0]

/** Publishes an activity once, whatever becomes of the answers, and opens its page. */
function usePublish(kind: AdventureKind) {
  const client = useQueryClient()
  const whenInFront = useWhenInFront()
  const { run, ...state } = useAction()

  const creation = {
    form: kind,
    path: '/adventures',
    own: async () => {
      const hosted = await readAgain(client, hostedActivitiesQuery)
      return hosted.filter(({ status }) => status !== 'ended')
    },
    isIt: ({ title, type, next }: HostedAdventure, sent: Body) =>
      title === sent.title &&
      type === sent.type &&
      next !== null &&
      Date.parse(next.startAt) === firstStart(sent),
  }

  const publish = (body: Body) =>
    run(async () => {
      const { id, from } = await createOnce(creation, body)
      if (from !== body) {
        await tell(
          'Your first try got through',
          `“${from.title}” is published as you had it then, and nothing that you have changed since is in it. To publish it with your changes, end this one and publish it again: the form still has them.`,
        )
      }
      void refresh(client, 'activity')
      whenInFront(() => router.replace({ pathname: '/adventure/[id]', params: { id } }))
    })

  return { ...state, publish }
}

/** The form of a new activity, as it was left, and its way to the server. */
export function useNewActivity<Draft extends object>(
  kind: AdventureKind,
  begin: (today: DateText) => Draft,
) {
  const [start] = useState(() => begin(eatDateOf(serverNow())))
  const [draft, edit] = useKeptForm(kind, start, keptWithDate)
  const { publish, ...publishing } = usePublish(kind)
  const change = (part: Partial<Draft>) => {
    // What stood in the way may be what is changed: without a price, nobody's ID is asked for.
    publishing.clearError()
    edit(part)
  }
  return { draft, change, publish, publishing }
}

export type Publishing = Omit<ReturnType<typeof usePublish>, 'publish'>
