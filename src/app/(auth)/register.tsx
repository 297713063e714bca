export { Register as default } from '@/features/welcome/register/Register'
