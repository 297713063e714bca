export { Contribute as default } from '@/features/activities/contribute/Contribute'
