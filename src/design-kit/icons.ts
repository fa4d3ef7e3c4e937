/** LVGL's built-in symbols by the names that parts and clients use. Every generated font has them. */
export const designIcons = {
  audio: '\uF001',
  video: '\uF008',
  image: '\uF03E',
  prev: '\uF048',
  play: '\uF04B',
  pause: '\uF04C',
  stop: '\uF04D',
  next: '\uF051',
  shuffle: '\uF074',
  loop: '\uF079',
  mute: '\uF026',
  volume: '\uF028',
  home: '\uF015',
  list: '\uF00B',
  menu: '\uF0C9',
  left: '\uF053',
  right: '\uF054',
  up: '\uF077',
  down: '\uF078',
  refresh: '\uF021',
  settings: '\uF013',
  power: '\uF011',
  wifi: '\uF1EB',
  bluetooth: '\uF293',
  gps: '\uF124',
  usb: '\uF287',
  charge: '\uF0E7',
  battery: '\uF240',
  battery_low: '\uF243',
  battery_empty: '\uF244',
  keyboard: '\uF11C',
  call: '\uF095',
  mail: '\uF0E0',
  ok: '\uF00C',
  close: '\uF00D',
  warning: '\uF071',
  plus: '\uF067',
  minus: '\uF068',
  bell: '\uF0F3',
  edit: '\uF304',
  backspace: '\uF55A',
  save: '\uF0C7',
  trash: '\uF2ED',
  eye: '\uF06E',
  file: '\uF15B',
  folder: '\uF07B',
  download: '\uF019',
  upload: '\uF093',
} as const;

export type DesignIcon = keyof typeof designIcons;

export const designIconNames = Object.keys(designIcons) as DesignIcon[];

/** Ends the description of every parameter that takes an icon. */
export const iconNamesText = `Icon name: ${designIconNames.join(', ')}.`;

export function iconLabel(icon: DesignIcon | undefined, text: string): string {
  return icon ? `${designIcons[icon]} ${text}` : text;
}
