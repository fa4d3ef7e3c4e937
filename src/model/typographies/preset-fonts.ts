/** The values of the fonts that the tool ships; every other font value is a path of the project. */
const presetFontPrefix = 'preset:';

export const defaultPresetFont = 'preset:NotoSansCJKsc-Regular.otf';

export interface PresetFont {
  readonly value: string;
  readonly fileName: string;
  readonly labelKey: string;
}

/** In the order in which they are offered. */
export const presetFonts: readonly PresetFont[] = [
  {
    value: defaultPresetFont,
    fileName: 'NotoSansCJKsc-Regular.otf',
    labelKey: 'notoSansCjk',
  },
  {
    value: 'preset:Montserrat-Medium.ttf',
    fileName: 'Montserrat-Medium.ttf',
    labelKey: 'montserrat',
  },
  { value: 'preset:unscii-8.ttf', fileName: 'unscii-8.ttf', labelKey: 'unscii' },
];

/** Has the Korean letters that the default font lacks. Not offered, since others borrow them. */
export const koreanFont = {
  value: 'preset:NotoSansKR-Regular.ttf',
  fileName: 'NotoSansKR-Regular.ttf',
};

/** A converted font gets what it lacks from the first of these that has it. */
export const fallbackFonts: readonly string[] = [
  defaultPresetFont,
  koreanFont.value,
  'preset:Montserrat-Medium.ttf',
];

/** Fonts that older projects name and that are no longer shipped. */
const presetAliases: ReadonlyMap<string, string> = new Map([
  ['preset:SimSun.woff', defaultPresetFont],
  ['preset:DejaVuSans.ttf', 'preset:Montserrat-Medium.ttf'],
]);

export function isPresetFont(value: string): boolean {
  return value.startsWith(presetFontPrefix);
}

export function resolvePresetAlias(value: string): string {
  return presetAliases.get(value) ?? value;
}

export function findPresetFont(value: string): PresetFont | undefined {
  const resolved = resolvePresetAlias(value);
  return presetFonts.find((font) => font.value === resolved);
}

export function presetFontFileName(value: string): string | undefined {
  return value === koreanFont.value ? koreanFont.fileName : findPresetFont(value)?.fileName;
}
