export { TeamLink as default } from '@/features/teams/link/TeamLink'
