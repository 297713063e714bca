export { Inbox as default } from '@/features/account/inbox/Inbox'
