import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'

import { api, at, postOnce } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Post } from '@/core/api/records/post'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { inHours } from '@/core/format/figures'
import { isSure, tell } from '@/core/ui/dialog'
import { OptionSheet } from '@/core/ui/OptionSheet'
import { showToast } from '@/core/ui/toast'
import { mutedText, setRelation } from '@/entities/person/setRelation'
import { POST_EDIT_WINDOW_MS, type PostReportReason } from '@/rules'

import { takeAway } from './wallNews'

/** The sheet is gone by then, and covers no question. */
const CLOSED_MS = 350

const REASONS: { key: PostReportReason; label: string }[] = [
  { key: 'spam', label: 'Spam or scam' },
  { key: 'abuse', label: 'Abuse or harassment' },
  { key: 'off_platform', label: 'Deals outside ZUVO' },
  { key: 'inappropriate', label: 'Inappropriate' },
  { key: 'other', label: 'Something else' },
]

type PostMenuProps = { post: Post; onChanged?: () => void }

/** What somebody may do with a post beyond answering it. `sheet` goes where the menu opens. */
export function usePostMenu({ post, onChanged }: PostMenuProps) {
  const client = useQueryClient()
  const { id, mine, canEdit, canDelete, team, author } = post
  const { handle, name } = author
  const [opened, setOpened] = useState<{ id: string; sheet: 'options' | 'reasons' }>()
  const open = opened?.id === id && opened.sheet

  const remove = async () => {
    const sure = await isSure({
      title: 'Delete post?',
      message: 'This can’t be undone.',
      yes: 'Delete',
    })
    if (!sure) return
    try {
      await api('DELETE', at`/wall/posts/${id}`)
    } catch (failure) {
      void refresh(client, 'post')
      // Gone is what they wanted.
      if (!isRefusal(failure, 'POST_NOT_FOUND')) {
        return tell('Couldn’t delete', errorMessage(failure))
      }
    }
    takeAway(client, (one) => one.id === id)
    void refresh(client, 'post')
    onChanged?.()
  }
  const report = async (reason: PostReportReason) => {
    try {
      await postOnce(at`/wall/posts/${id}/report`, { reason }, { place: `report ${id}` })
    } catch (failure) {
      return tell('Couldn’t report', errorMessage(failure))
    }
    await tell(
      'Thanks for reporting',
      'Our team will take a look. Posts with several reports are hidden until reviewed.',
    )
  }
  const setAside = (relation: 'mute' | 'block') =>
    handle
      ? setRelation(client, { handle, name, relation, on: true }, () => {
          const isTheirs = (one: Post) => !one.team && one.author.id === author.id
          if (relation === 'mute') {
            // In threads and under tags they still speak, as if nothing had happened.
            takeAway(client, isTheirs, ['wall', 'feed'])
            showToast(mutedText(name))
          } else {
            takeAway(client, isTheirs)
            onChanged?.()
          }
        })
      : undefined

  const theirs = !mine && !team && handle
  const options = [
    canEdit && {
      key: 'edit',
      label: 'Edit',
      run: () => router.push({ pathname: '/post/new', params: { edit: id } }),
    },
    canDelete && { key: 'delete', label: 'Delete', run: remove },
    !mine && { key: 'report', label: 'Report', run: () => setOpened({ id, sheet: 'reasons' }) },
    theirs && { key: 'mute', label: `Mute ${name}`, run: () => setAside('mute') },
    theirs && { key: 'block', label: `Block ${name}`, run: () => setAside('block') },
  ].filter((option) => Boolean(option)) as { key: string; label: string; run: () => unknown }[]

  const sheet = open && (
    <OptionSheet
      visible
      title={
        open === 'reasons'
          ? 'Why are you reporting this?'
          : mine && !canEdit
            ? `Posts can be edited for ${inHours(POST_EDIT_WINDOW_MS)}.`
            : 'Post'
      }
      options={open === 'reasons' ? REASONS : options}
      onClose={() => setOpened(undefined)}
      onPick={(key) => {
        const reason = REASONS.find((one) => open === 'reasons' && one.key === key)
        const option = options.find((one) => one.key === key)
        setTimeout(() => void (reason ? report(reason.key) : option?.run()), CLOSED_MS)
      }}
    />
  )
  const [only, another] = options
  return {
    sheet,
    open: () => void (only && !another ? only.run() : setOpened({ id, sheet: 'options' })),
  }
}
