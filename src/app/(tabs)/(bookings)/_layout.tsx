import { TabStack, type StackScreen } from '@/core/nav/TabStack'

const screens: StackScreen[] = [
  ['bookings', 'Bookings'],
  ['booking/[id]', 'Booking'],
  ['past', 'Past'],
  ['dispute/new', 'Report an issue'],
  ['dispute/[id]', 'Dispute'],
  ['condition/[id]', 'Condition record'],
  ['split/new', 'Split with team'],
  ['enquiries', 'Quote requests'],
  ['enquiry/[id]', 'Enquiry'],
]

export default function BookingsStack() {
  return (
    <TabStack
      tab="bookings"
      home={{ root: 'bookings', to: '/bookings', label: 'Bookings' }}
      screens={screens}
    />
  )
}
