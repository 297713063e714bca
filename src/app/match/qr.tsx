export { TeamQr as default } from '@/features/matches/checkin/TeamQr'
