export { ChallengePitches as default } from '@/features/challenges/pitches/ChallengePitches'
