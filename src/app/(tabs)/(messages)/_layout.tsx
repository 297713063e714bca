import { TabStack, type StackScreen } from '@/core/nav/TabStack'

const screens: StackScreen[] = [
  ['messages', 'Messages'],
  ['chat/[id]', 'Chat'],
]

export default function MessagesStack() {
  return (
    <TabStack
      tab="messages"
      home={{ root: 'messages', to: '/messages', label: 'Messages' }}
      screens={screens}
    />
  )
}
