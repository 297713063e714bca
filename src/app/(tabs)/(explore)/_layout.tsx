import { TabStack, type StackScreen } from '@/core/nav/TabStack'

const screens: StackScreen[] = [
  ['index', 'Explore', { headerShown: false }],
  ['listing/[id]', ''],
  ['search', 'Search'],
  ['deals/[slug]', 'Deals'],
  ['reviews/[listingId]', 'Reviews'],
  ['book/[listingId]', 'Review booking'],
  ['book/stay/[listingId]', 'Review stay'],
  ['book/day-pass/[listingId]', 'Day pass'],
  ['book/membership/[listingId]', 'Monthly membership'],
  ['book/pack/[listingId]', 'Visit pack'],
  ['book/service/[listingId]', 'Review appointment'],
  ['pay/[bookingId]', 'Pay', { gestureEnabled: false }],
  ['enquiry/new', 'Send enquiry'],
  ['adventure/[id]', 'Adventure'],
  ['adventure/new', 'Host an adventure'],
  ['adventure/join', 'Join'],
  ['adventure/ticket/[id]', 'Ticket'],
  ['adventure/session/[id]', 'Manage date'],
  ['adventure/scan', 'Scan tickets'],
  ['event/new', 'List an event'],
  ['event/tiers', 'Ticket types'],
  ['event/contribute', 'Contribute'],
]

export default function ExploreStack() {
  return (
    <TabStack tab="explore" home={{ root: 'index', to: '/', label: 'Explore' }} screens={screens} />
  )
}
