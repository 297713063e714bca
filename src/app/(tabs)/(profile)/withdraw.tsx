export { Withdraw as default } from '@/features/account/withdraw/Withdraw'
