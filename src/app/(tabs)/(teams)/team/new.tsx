export { NewTeam as default } from '@/features/teams/form/NewTeam'
