export { Invited as default } from '@/features/welcome/invited/Invited'
