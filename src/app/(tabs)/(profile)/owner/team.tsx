export { MyTeam as default } from '@/features/host/team/MyTeam'
