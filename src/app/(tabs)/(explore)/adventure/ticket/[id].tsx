export { TicketScreen as default } from '@/features/activities/ticket/TicketScreen'
