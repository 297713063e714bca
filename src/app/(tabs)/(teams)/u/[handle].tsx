export { UserProfile as default } from '@/features/people/profile/UserProfile'
