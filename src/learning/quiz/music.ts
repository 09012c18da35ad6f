import { useTemplateRef, watch } from 'vue'
import { messenger } from '@/core/phone/messenger'

/** For a `<MusicButton ref="music">`: the music begins by itself where the browser lets it, as the messenger's does once it is ready. */
export function useMusic(src: () => string | undefined) {
  const music = useTemplateRef<{ play(): void }>('music')
  watch(src, async (address) => {
    if (!address) return
    await messenger.prepare()
    music.value?.play()
  }, { flush: 'post' })
}
