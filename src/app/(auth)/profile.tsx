export { ProfileSetup as default } from '@/features/welcome/ProfileSetup'
