export { GooglePhone as default } from '@/features/welcome/GooglePhone'
