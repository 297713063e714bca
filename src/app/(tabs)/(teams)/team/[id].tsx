export { TeamHome as default } from '@/features/teams/home/TeamHome'
