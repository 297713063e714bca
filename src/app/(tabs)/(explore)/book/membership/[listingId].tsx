export { BeingBuilt as default } from '@/core/nav/BeingBuilt'
