import { Stack, useLocalSearchParams } from 'expo-router'

import { EditPost } from './EditPost'
import { WritePost, type PostStart } from './WritePost'

/** Where posts are written: new ones, quotes of others, and what somebody corrects in their own. */
export function NewPost() {
  const { edit, ...start } = useLocalSearchParams<PostStart & { edit?: string }>()
  const title = edit ? 'Edit post' : start.quote ? 'Quote' : 'New post'
  return (
    <>
      <Stack.Screen options={{ title }} />
      {edit ? <EditPost id={edit} /> : <WritePost start={start} />}
    </>
  )
}
