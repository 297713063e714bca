export { Invite as default } from '@/features/account/invite/Invite'
