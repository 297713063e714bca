export { ListingsIManage as default } from '@/features/host/team/ListingsIManage'
