export { Register as default } from '@/features/welcome/Register'
