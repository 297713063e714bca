export { NotFound as default } from '@/core/nav/NotFound'
