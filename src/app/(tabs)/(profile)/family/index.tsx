export { Family as default } from '@/features/family/home/Family'
