export { Forgot as default } from '@/features/welcome/Forgot'
