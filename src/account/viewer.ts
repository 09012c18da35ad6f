import { shallowRef } from 'vue'
import { readUser } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { fetchUser } from './member'

/** The signed-in member; asked for where the phone doesn't know. */
export function useViewer() {
  const viewer = shallowRef(readUser())
  if (!viewer.value)
    fetchUser().then(
      (user) => (viewer.value = user),
      (error) => $tool.showFailure(error),
    )
  return viewer
}
