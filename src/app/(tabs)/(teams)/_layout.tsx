import { TabStack, type StackScreen } from '@/core/nav/TabStack'

const screens: StackScreen[] = [
  ['teams', 'Community', { headerShown: false }],
  ['wall', 'Community'],
  ['post/[id]', 'Post'],
  ['u/[handle]', 'Profile'],
  ['c/[handle]', 'Company'],
  ['find', 'Search'],
  ['follows', 'Followers'],
  ['tag/[tag]', 'Tag'],
  ['team/new', 'New team'],
  ['team/[id]', 'Team'],
  ['t/[handle]', 'Team'],
  ['team/invite', 'Invite players'],
  ['team/edit', 'Edit team'],
  ['team/stats', 'Squad stats'],
  ['team/member', 'Player'],
  ['team/poll-new', 'Who’s in?'],
  ['match/new', 'New match'],
  ['match/[id]', 'Match day'],
  ['match/cards', 'Share result'],
  ['challenges', 'Challenges'],
  ['challenge/new', 'Challenge'],
  ['challenge/[id]', 'Challenge'],
  ['challenge/pitches', 'Find a pitch'],
  ['pickup/index', 'Find players & games'],
  ['pickup/new', 'New post'],
  ['pickup/[id]', 'Pickup'],
  ['free-agent', 'My player profile'],
  ['leagues/index', 'Leagues'],
  ['league/new', 'New league'],
  ['league/[id]', 'League'],
]

export default function CommunityStack() {
  return (
    <TabStack
      tab="teams"
      home={{ root: 'teams', to: '/teams', label: 'Community' }}
      screens={screens}
    />
  )
}
