import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import type { Post } from '@/core/api/records/post'
import { useKeptText } from '@/core/forms/useKeptText'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { MessageField } from '@/core/ui/MessageField'
import { Missing } from '@/core/ui/Missing'
import { space } from '@/core/ui/theme'
import { useWriting } from '@/core/ui/useWriting'
import { MentionList } from '@/entities/person/MentionList'
import { useSendPost } from '@/entities/post/useSendPost'
import { showAsItIs } from '@/entities/post/wallNews'
import { whoPosted } from '@/entities/post/who'
import { POST_MAX_CHARS, postLength } from '@/rules'

type ReplyBoxProps = {
  post: Post
  onWrite: (text: string) => void
  /** Runs once the answer stands in the thread. */
  onSent: () => void
}

/** Answers a post. What is begun is still there the next time. */
export function ReplyBox({ post, onWrite, onSent }: ReplyBoxProps) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()
  const form = `reply ${post.id}` as const
  const sendPost = useSendPost(form)
  const [text, setText] = useKeptText(form)
  const writing = useWriting(text, (typed) => {
    setText(typed)
    onWrite(typed)
  })
  const length = postLength(text)
  const isTooLong = length > POST_MAX_CHARS

  const send = () =>
    run(async () => {
      await sendPost({ content: text.trim(), reply_to_id: post.id })
      writing.takeOut(text)
      await showAsItIs(client, post.id)
      onSent()
    })

  return (
    <>
      <MentionList writing={writing} />
      <BottomBar>
        <ErrorText>{error}</ErrorText>
        <Missing>{isTooLong && `Posts are up to ${POST_MAX_CHARS} characters.`}</Missing>
        <View style={styles.row}>
          <MessageField
            {...writing.input}
            label="Reply"
            placeholder={`Reply to @${whoPosted(post).handle ?? 'post'}`}
          />
          <Button
            title="Reply"
            aria-label="Send reply"
            loading={busy}
            disabled={length === 0 || isTooLong}
            onPress={() => void send()}
            style={styles.send}
          />
        </View>
      </BottomBar>
    </>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: space.sm },
  send: { paddingHorizontal: space.lg },
})
