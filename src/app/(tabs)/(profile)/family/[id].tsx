export { FamilyMember as default } from '@/features/family/relative/FamilyMember'
