/** A character that people look up by its name. */
export interface SymbolEntry {
  readonly name: string;
  /**
   * The character itself as a JavaScript string, neither its code point nor encoded bytes.
   */
  readonly utf8: string;
  readonly group: SymbolGroup;
  /** Only of units. */
  readonly sub?: UnitGroup;
}

/**
 * The order here is the order of groups in `lvglSymbols`. A group added here also needs a row in
 * `lvglTable`, or its `Record` type no longer compiles.
 */
export const symbolPickerGroups = [
  'media',
  'navigation',
  'file',
  'device',
  'status',
  'text',
  'unit',
] as const;

export const unitGroups = ['common', 'metric', 'math', 'greek', 'arrow', 'script'] as const;

export type SymbolGroup = (typeof symbolPickerGroups)[number];
export type UnitGroup = (typeof unitGroups)[number];

// Names and code points.
const lvglTable: Readonly<Record<Exclude<SymbolGroup, 'unit'>, string>> = {
  media: `Audio F001, Video F008, Image F03E, Prev F048, Play F04B, Pause F04C, Stop F04D, Next F051,
    Eject F052, Shuffle F074, Loop F079, Mute F026, Volume Mid F027, Volume Max F028`,
  navigation: `Home F015, List F00B, Bars F0C9, Left F053, Right F054, Up F077, Down F078,
    Refresh F021`,
  file: `Directory F07B, File F15B, Drive F01C, SD Card F7C2, Save F0C7, Download F019, Upload F093,
    Copy F0C5, Cut F0C4, Paste F0EA, Trash F2ED`,
  device: `Power F011, Settings F013, USB F287, Bluetooth F293, WiFi F1EB, GPS F124, Charge F0E7,
    Battery Full F240, Battery 3 F241, Battery 2 F242, Battery 1 F243, Battery Empty F244,
    Keyboard F11C, Call F095, Envelope F0E0`,
  status: `OK F00C, Close F00D, Warning F071, Plus F067, Minus F068, Eye Open F06E, Eye Close F070,
    Bell F0F3`,
  text: 'Edit F304, Backspace F55A, New Line F8A2, Tint F043, Bullet 2022',
};

const unitTable: Readonly<Record<UnitGroup, string>> = {
  common: `Micro 00B5, Degree 00B0, Celsius 2103, Deg F 2109, Ohm 03A9, Mille 2030, Dia 00D8,
    Liter 2113, Prime 2032, DblPrim 2033, Angle 2220, Perp 22A5`,
  metric: `ug 338D, mg 338E, kg 338F, mm 339C, cm 339D, km 339E, m2 33A1, m3 33A5, mL 3396, cc 33C4,
    Hz 3390, kHz 3391, MHz 3392, GHz 3393, kW 33BE, MW 33BF, kPa 33AA, MPa 33AB, us 33B2, ms 33B3,
    dB 33C8`,
  math: `PlusMin 00B1, Multi 00D7, Divide 00F7, Not Eq 2260, LessEq 2264, GreatEq 2265, Approx 2248,
    Sqrt 221A, Sum 2211, Delta 0394, Pi 03C0, Infin 221E, Dot 00B7, Half 00BD, Quarter 00BC,
    3/4 00BE`,
  greek: `Alpha 03B1, Beta 03B2, Gamma 03B3, Theta 03B8, Lambda 03BB, Rho 03C1, Sigma 03C3, Tau 03C4,
    Phi 03C6, Omega 03C9, Eta 03B7, Epsilon 03B5`,
  arrow: 'Arr L 2190, Arr U 2191, Arr R 2192, Arr D 2193, Arr LR 2194, Arr UD 2195',
  script: `Super 0 2070, Super 1 00B9, Super 2 00B2, Super 3 00B3, Super 4 2074, Super 5 2075,
    Super 6 2076, Super 7 2077, Super 8 2078, Super 9 2079, Super + 207A, Super - 207B, Sub 0 2080,
    Sub 1 2081, Sub 2 2082, Sub 3 2083, Sub 4 2084, Sub 5 2085, Sub 6 2086, Sub 7 2087, Sub 8 2088,
    Sub 9 2089, Sub + 208A, Sub - 208B`,
};

/** What LVGL's own fonts hold beside letters. */
export const lvglSymbols: readonly SymbolEntry[] = symbolPickerGroups.flatMap((group) =>
  group === 'unit' ? [] : readTable(lvglTable[group], { group }),
);

/**
 * Runs while the module loads, so `unitTable` must stand above it. `readTable` may stand below
 * because function declarations are hoisted.
 */
export const unitSymbols: readonly SymbolEntry[] = unitGroups.flatMap((sub) =>
  readTable(unitTable[sub], { group: 'unit', sub }),
);

/**
 * Turns one table into entries that all carry the same `groups`. An entry is a name, a space and a
 * hexadecimal code point. An entry without a readable code makes `String.fromCodePoint` throw a
 * RangeError on NaN, which fails the import of the module; a comma with white space at the end of
 * a table is enough for that.
 */
function readTable(table: string, groups: Pick<SymbolEntry, 'group' | 'sub'>): SymbolEntry[] {
  // The white space after a comma may be a line break with its indentation, so the tables can wrap
  // between entries but not inside a name.
  return table.split(/,\s+/).map((entry) => {
    // Names may hold spaces themselves, so the last space counts: `Volume Mid F027` splits at
    // index 10 into `Volume Mid` and F027.
    const nameEnd = entry.lastIndexOf(' ');
    // The slice still begins with the space, which `parseInt` skips.
    const codePoint = Number.parseInt(entry.slice(nameEnd), 16);
    return { name: entry.slice(0, nameEnd), utf8: String.fromCodePoint(codePoint), ...groups };
  });
}
