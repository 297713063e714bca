export { Messages as default } from '@/features/chat/list/Messages'
