export { AdventureScreen as default } from '@/features/activities/page/AdventureScreen'
