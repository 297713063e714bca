export { ScanTeamQr as default } from '@/features/matches/checkin/ScanTeamQr'
