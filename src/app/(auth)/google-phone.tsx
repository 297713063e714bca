export { GooglePhone as default } from '@/features/welcome/google/GooglePhone'
