export { ProfileViews as default } from '@/features/people/views/ProfileViews'
