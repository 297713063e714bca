export { FamilyStatementScreen as default } from '@/features/family/statement/FamilyStatementScreen'
