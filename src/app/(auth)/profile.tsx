export { ProfileSetup as default } from '@/features/welcome/profile/ProfileSetup'
