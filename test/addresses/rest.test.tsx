import { openEach } from './openEach'

openEach('the rest')
