export { Person as default } from '@/features/company/person/Person'
