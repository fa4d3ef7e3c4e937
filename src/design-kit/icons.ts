import { lvglSymbols } from '../model/lvgl/symbols.ts';

/** The names that parts and clients use, and those of the symbols that every generated font has. */
const symbolNames = {
  audio: 'Audio',
  video: 'Video',
  image: 'Image',
  prev: 'Prev',
  play: 'Play',
  pause: 'Pause',
  stop: 'Stop',
  next: 'Next',
  shuffle: 'Shuffle',
  loop: 'Loop',
  mute: 'Mute',
  volume: 'Volume Max',
  home: 'Home',
  list: 'List',
  menu: 'Bars',
  left: 'Left',
  right: 'Right',
  up: 'Up',
  down: 'Down',
  refresh: 'Refresh',
  settings: 'Settings',
  power: 'Power',
  wifi: 'WiFi',
  bluetooth: 'Bluetooth',
  gps: 'GPS',
  usb: 'USB',
  charge: 'Charge',
  battery: 'Battery Full',
  battery_low: 'Battery 1',
  battery_empty: 'Battery Empty',
  keyboard: 'Keyboard',
  call: 'Call',
  mail: 'Envelope',
  ok: 'OK',
  close: 'Close',
  warning: 'Warning',
  plus: 'Plus',
  minus: 'Minus',
  bell: 'Bell',
  edit: 'Edit',
  backspace: 'Backspace',
  save: 'Save',
  trash: 'Trash',
  eye: 'Eye Open',
  file: 'File',
  folder: 'Directory',
  download: 'Download',
  upload: 'Upload',
} as const;

export type DesignIcon = keyof typeof symbolNames;

export const designIconNames = Object.keys(symbolNames) as DesignIcon[];

const symbols = new Map(lvglSymbols.map(({ name, utf8 }) => [name, utf8]));

/** The characters, by the names of the icons. */
export const designIcons = Object.fromEntries(
  Object.entries(symbolNames).map(([icon, symbol]) => [icon, symbols.get(symbol)]),
) as Readonly<Record<DesignIcon, string>>;

/** Ends the description of every parameter that takes an icon. */
export const iconNamesText = `Icon name: ${designIconNames.join(', ')}.`;

export function iconLabel(icon: DesignIcon | undefined, text: string): string {
  return icon ? `${designIcons[icon]} ${text}` : text;
}
