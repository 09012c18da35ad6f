import { loadScript } from '@/core/phone/loadScript'
import { settings } from '@/core/servers/settings'

interface Position { readonly lat: number }
interface Markers { add(entries: { styleId: string; position: Position }[]): void }
export interface CityMap { destroy(): void }

/** What the outside map service's script offers. */
interface MapService {
  LatLng: new (latitude: number, longitude: number) => Position
  Map: new (room: HTMLElement, options: { center: Position; zoom: number; pitch: number; rotation: number; showControl: boolean }) => CityMap
  MarkerStyle: new (options: { width: number; height: number; src: string; anchor: { x: number; y: number } }) => unknown
  MultiMarker: new (options: { map: CityMap; styles: Record<string, unknown>; geometries: { id: string; styleId: string; position: Position }[] }) => Markers
}
declare global {
  interface Window {
    TMap?: MapService
    onMapCallback?: () => void
  }
}

let loading: Promise<MapService> | undefined

/** The map service; it says by a call of its own when it is ready. One that failed to load may be asked for again. */
export function loadMapService(): Promise<MapService> {
  if (window.TMap) return Promise.resolve(window.TMap)
  loading ??= new Promise<MapService>((resolve, reject) => {
    window.onMapCallback = () => resolve(window.TMap!)
    const query = `v=1.exp&libraries=tools,service&key=${encodeURIComponent(settings.mapKey)}&callback=onMapCallback`
    loadScript(`${settings.mapService}api/gljs?${query}`).catch(reject)
  }).catch((error) => {
    loading = undefined
    throw error
  })
  return loading
}
