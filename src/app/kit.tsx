import { Redirect } from 'expo-router'

/** Every piece of the kit in all its states. In a released app the address leads home. */
export default __DEV__
  ? // eslint-disable-next-line @typescript-eslint/no-require-imports -- an import would ship it
    (require('@/features/kit/KitPage') as typeof import('@/features/kit/KitPage')).KitPage
  : () => <Redirect href="/" />
