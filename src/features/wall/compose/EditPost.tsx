import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, at } from '@/core/api/client'
import type { Post } from '@/core/api/records/post'
import { useFirstReply } from '@/core/cache/useFirstReply'
import { inHours } from '@/core/format/figures'
import { useKeptEdits } from '@/core/forms/useKeptEdits'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { LoadState } from '@/core/ui/LoadState'
import { type } from '@/core/ui/theme'
import { useWriting } from '@/core/ui/useWriting'
import { postQuery } from '@/entities/post/queries'
import { showAsItIs } from '@/entities/post/wallNews'
import { POST_EDIT_WINDOW_MS } from '@/rules'

import { ComposerPage } from './ComposerPage'
import { OwnAvatar } from './PostAs'

/** Corrects what somebody has posted. */
export function EditPost({ id }: { id: string }) {
  const thread = useFirstReply(postQuery(id))
  return <LoadState query={thread}>{({ post }) => <Correction post={post} />}</LoadState>
}

function Correction({ post: { id, content, photo } }: { post: Post }) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const whenInFront = useWhenInFront()
  const [text, setText] = useState(content)
  useKeptEdits(`post edit ${id}`, text === content ? null : { text }, (kept) => setText(kept.text))
  const writing = useWriting(text, setText)

  const save = () =>
    run(async () => {
      await api('PATCH', at`/wall/posts/${id}`, { content: text.trim() })
      await showAsItIs(client, id)
      whenInFront(() => safeBack('/teams'))
    })
  return (
    <ComposerPage
      writing={writing}
      mark={<OwnAvatar />}
      placeholder="What’s happening on the pitch?"
      hint={`Edited posts show “edited”. You can edit for ${inHours(POST_EDIT_WINDOW_MS)} after posting.`}
      error={error}
      send={{ title: 'Save', disabled: text.trim() === content, busy, onPress: () => void save() }}
    >
      {photo ? (
        <Text style={type.caption}>The photo stays as it is — only the text can be edited.</Text>
      ) : null}
    </ComposerPage>
  )
}
