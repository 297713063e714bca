import { Redirect } from 'expo-router'

/** Older links lead here. */
export default function Wall() {
  return <Redirect href="/teams" />
}
