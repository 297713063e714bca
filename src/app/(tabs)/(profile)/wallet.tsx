export { WalletScreen as default } from '@/features/account/wallet/WalletScreen'
