export { MemberScreen as default } from '@/features/teams/member/MemberScreen'
