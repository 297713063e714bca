import { openEach } from './openEach'

openEach('(tabs)/(explore)')
