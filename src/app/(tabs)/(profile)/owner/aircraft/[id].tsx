export { AircraftPapers as default } from '@/features/host/papers/AircraftPapers'
