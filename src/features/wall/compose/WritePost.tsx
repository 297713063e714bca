import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useNavigation } from 'expo-router'
import { useEffect, useEffectEvent, useState } from 'react'
import { StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { errorMessage } from '@/core/api/errorMessage'
import type { FormName } from '@/core/forms/keptForms'
import { useKeptEdits } from '@/core/forms/useKeptEdits'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { LoadState } from '@/core/ui/LoadState'
import { space } from '@/core/ui/theme'
import { showProblem, showToast } from '@/core/ui/toast'
import { useWriting } from '@/core/ui/useWriting'
import { AttachmentChip } from '@/entities/post/AttachmentChip'
import { postQuery } from '@/entities/post/queries'
import { QuoteEmbed } from '@/entities/post/QuoteEmbed'
import { useSendPost } from '@/entities/post/useSendPost'
import { showNewPosts } from '@/entities/post/wallNews'

import { AttachPicker, type Attached } from './AttachPicker'
import { ComposerPage } from './ComposerPage'
import { AuthorMark, PostAs } from './PostAs'
import { PostPhoto } from './PostPhoto'

/** What a post begins with, as its address says. */
export type PostStart = {
  text?: string
  /** The post that it speaks about. */
  quote?: string
  adventure?: string
  listing?: string
  /** What one of these two is called. */
  attachTitle?: string
}

type Draft = { text: string; teamId: string | null; attached: Attached | null }

function draftOf({ text = '', adventure, listing, attachTitle }: PostStart): Draft {
  const attached: Attached | null = adventure
    ? { kind: 'adventure', id: adventure, title: attachTitle || 'Trip / event' }
    : listing
      ? { kind: 'listing', id: listing, title: attachTitle || 'Listing' }
      : null
  return { text, teamId: null, attached }
}

const LIVE_CARD = {
  adventure: 'Trip, event or class · live card with a Book button',
  listing: 'Listing · live card with a Book button',
}

const PLACEHOLDER = {
  adventure: 'e.g. Join me on this one 👇 Who’s in?',
  listing: 'e.g. Who’s in? Let’s book this 👇',
}

/** The phone may close the app behind its gallery. Whoever leaves the page gives all of it up. */
function useDraft(start: PostStart) {
  const { quote, adventure, listing, text } = start
  const form: FormName = `post ${quote ?? adventure ?? listing ?? text ?? 'new'}`
  const [opened] = useState(() => draftOf(start))
  const [draft, setDraft] = useState(opened)
  useKeptEdits(form, draft === opened ? null : draft, setDraft)

  const photos = usePhotoPicker({ form })
  const navigation = useNavigation()
  const dropPhotos = useEffectEvent(() => void photos.reset())
  useEffect(() => navigation.addListener('beforeRemove', dropPhotos), [navigation])

  const change = (part: Partial<Draft>) => setDraft((now) => ({ ...now, ...part }))
  return { form, draft, change, photos }
}

/** A new post, or a quote of another one. */
export function WritePost({ start }: { start: PostStart }) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const whenInFront = useWhenInFront()
  const { form, draft, change, photos } = useDraft(start)
  const sendPost = useSendPost(form)
  const { text, teamId, attached } = draft
  const writing = useWriting(text, (typed) => change({ text: typed }))
  const [isPicking, setPicking] = useState(false)
  const [progress, setProgress] = useState(0)
  const photo = photos.items[0]?.image

  const { quote = '' } = start
  const query = useQuery({ ...postQuery(quote), enabled: quote !== '' })
  const opened = query.data?.post
  const quoted = opened?.kind === 'repost' ? (opened.repostOf ?? opened) : opened

  const send = () =>
    run(async () => {
      setProgress(0)
      try {
        await sendPost(
          {
            content: text.trim(),
            team_id: teamId ?? undefined,
            quote_of_id: quoted?.id,
            ...(attached && { [`${attached.kind}_id`]: attached.id }),
          },
          photo && { ...photo, onProgress: setProgress },
        )
      } catch (failure) {
        whenInFront(
          () => {},
          () => showProblem(`Not posted. ${errorMessage(failure)}`),
        )
        throw failure
      }
      await showNewPosts(client)
      // Where somebody comes from a place or an activity, nothing else tells them.
      showToast('Posted on the wall')
      whenInFront(() => safeBack('/teams'))
    })

  return (
    <ComposerPage
      writing={writing}
      mark={<AuthorMark teamId={teamId} />}
      placeholder={
        quote
          ? 'Add your thoughts'
          : attached
            ? PLACEHOLDER[attached.kind]
            : 'What’s happening on the pitch?'
      }
      top={<PostAs teamId={teamId} onChange={(id) => change({ teamId: id })} />}
      error={error}
      tools={
        <>
          <Button
            title="🖼"
            aria-label="Add photo"
            variant="secondary"
            disabled={busy}
            style={styles.tool}
            onPress={() => void photos.add('library', { slot: 'photo' })}
          />
          {quote ? null : (
            <Button
              title={attached ? '📍 Change' : '📍 Tag'}
              aria-label="Tag a trip, event, class or place"
              variant="secondary"
              disabled={busy}
              style={styles.tool}
              onPress={() => setPicking(!isPicking)}
            />
          )}
        </>
      }
      send={{
        title: 'Post',
        disabled: quote !== '' && (!quoted || quoted.unavailable),
        busy,
        onPress: () => void send(),
      }}
    >
      {photo ? (
        <PostPhoto
          photo={photo}
          progress={busy ? progress : undefined}
          onRemove={() => void photos.reset()}
        />
      ) : null}
      <ErrorText>{photos.error}</ErrorText>
      {quote ? (
        <LoadState query={{ ...query, data: quoted }}>
          {(post) => <QuoteEmbed q={post} tappable={false} />}
        </LoadState>
      ) : null}
      {attached ? (
        <AttachmentChip
          title={attached.title}
          subtitle={attached.subtitle || LIVE_CARD[attached.kind]}
          onRemove={() => change({ attached: null })}
        />
      ) : null}
      {isPicking ? (
        <AttachPicker
          onClose={() => setPicking(false)}
          onPick={(picked) => {
            change({ attached: picked })
            setPicking(false)
          }}
        />
      ) : null}
    </ComposerPage>
  )
}

const styles = StyleSheet.create({
  tool: { minHeight: 44, paddingHorizontal: space.md },
})
