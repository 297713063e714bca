import { openEach } from './openEach'

openEach('(tabs)/(teams)')
