/** What drawings are made of. Each costs the phone a view: draw with as few as will do. */
export { Circle, ClipPath, Defs, G, Path, Rect, Svg } from 'react-native-svg'
