export { Insights as default } from '@/features/host/insights/Insights'
