export { Insights as default } from '@/features/account/insights/Insights'
