import L from 'leaflet'

import { NairobiLayer } from './nairobiLayer'

export function drawMap(element: HTMLElement, { interactive }: { interactive: boolean }) {
  const map = L.map(element, {
    attributionControl: false,
    zoomControl: false,
    zoomSnap: 0,
    minZoom: 9,
    maxZoom: 18,
    ...(!interactive && {
      dragging: false,
      touchZoom: false,
      scrollWheelZoom: false,
      doubleClickZoom: false,
      keyboard: false,
    }),
  })
  new NairobiLayer({ updateWhenZooming: false }).addTo(map)
  return map
}

/** A marker takes the size of its face, and stands on the middle of its lower edge. */
export function drawMarker(
  map: L.Map,
  { face, draggable }: { face: HTMLElement; draggable: boolean },
) {
  const icon = L.divIcon({ className: '', html: face })
  const marker = L.marker([0, 0], { icon, draggable }).addTo(map)
  Object.assign(marker.getElement()?.style ?? {}, {
    width: 'max-content',
    height: 'max-content',
    margin: '0',
    translate: '-50% -100%',
  })
  return marker
}

/** Where the person is. */
export function drawDot(map: L.Map, at: L.LatLngTuple) {
  const icon = L.divIcon({
    className: '',
    iconSize: [18, 18],
    html: '<div style="width:18px;height:18px;box-sizing:border-box;border:3px solid #fff;border-radius:9px;background:#2563EB;box-shadow:0 0 0 8px #2563EB26,0 1px 4px #0004"></div>',
  })
  return L.marker(at, { icon, interactive: false, keyboard: false }).addTo(map)
}
