export { WalletScreen as default } from '@/features/account/WalletScreen'
