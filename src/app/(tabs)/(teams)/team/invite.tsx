export { InvitePlayers as default } from '@/features/teams/invite/InvitePlayers'
