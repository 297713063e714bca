export { EditTeam as default } from '@/features/teams/form/EditTeam'
