import { openEach } from './openEach'

openEach('(tabs)/(profile)')
