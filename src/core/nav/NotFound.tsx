import { router } from 'expo-router'

import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { Screen } from '@/core/ui/Screen'

/** What an address shows that is none of the app's: a mistyped or a very old link. */
export const NotFound = () => (
  <Screen edges={['bottom']}>
    <Empty
      title="Page not found"
      body="This link doesn’t lead anywhere in ZUVO."
      action={<Button title="Go to Explore" onPress={() => router.dismissTo('/')} />}
    />
  </Screen>
)
