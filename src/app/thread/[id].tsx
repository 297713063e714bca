export { ChatThread as default } from '@/features/chat/conversation/ChatThread'
