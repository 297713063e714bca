export { ManageListing as default } from '@/features/host/manage/ManageListing'
