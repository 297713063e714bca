export { Forgot as default } from '@/features/welcome/forgot/Forgot'
