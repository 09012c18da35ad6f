import { visitor, type Answers } from './answer'

/** Draws the country as a plain sheet with its markers, and remembers them for whoever looks: `TMap.markers`. */
const script = (callback: string) => `
  const place = ({ lat, lng }) => [(lng - 73) / 62 * 100, (54 - lat) / 36 * 100]
  class Markers {
    constructor({ map, styles, geometries }) { Object.assign(this, { map, styles }); this.add(geometries) }
    add(entries) {
      for (const { styleId, position } of entries) {
        const { width, height, src, anchor } = this.styles[styleId]
        const [x, y] = place(position)
        const sign = Object.assign(new Image(width, height), { src, alt: '城市' })
        sign.style = 'position:absolute;left:calc(' + x + '% - ' + anchor.x + 'px);top:calc(' + y + '% - ' + anchor.y + 'px)'
        this.map.room.append(sign)
        TMap.markers.push({ ...position })
      }
    }
  }
  window.TMap = {
    markers: [],
    LatLng: class { constructor(lat, lng) { Object.assign(this, { lat, lng }) } },
    MarkerStyle: class { constructor(style) { Object.assign(this, style) } },
    MultiMarker: Markers,
    Map: class {
      constructor(element) {
        this.room = document.createElement('div')
        this.room.style = 'position:relative;height:100%;background:linear-gradient(#e9f3df,#d5e8c6)'
        this.room.innerHTML = '<svg viewBox="0 0 100 96" width="100%" height="100%" preserveAspectRatio="none"><path fill="#fdf6dd" stroke="#c9b98a" stroke-width=".6" d="M2 38l9-14 10-6 9 6 12 6 16 2 9-8 6-14 10-6 11 12-2 8-9 8-8 6 4 8 2 12-4 12-10 8-12 6-12-4-10-8-14-2-12-8-9-12z"/></svg>'
        element.append(this.room)
      }
      destroy() { this.room.remove() }
    },
  }
  window[${JSON.stringify(callback)}]()`

/** The outside map service. */
export const mapService: Answers = {
  'GET map/api/gljs': visitor(({ query }) =>
    new Response(script(query.callback ?? ''), { status: query.key ? 200 : 403, headers: { 'Content-Type': 'text/javascript' } })),
}
