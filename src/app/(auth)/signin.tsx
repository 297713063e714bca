export { SignIn as default } from '@/features/welcome/signin/SignIn'
