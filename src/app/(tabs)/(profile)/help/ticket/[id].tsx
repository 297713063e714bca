export { Ticket as default } from '@/features/help/ticket/Ticket'
