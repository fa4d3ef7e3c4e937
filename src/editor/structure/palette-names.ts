import { tFor } from '../i18n/texts.ts';

const dictionaries = [tFor('en-US'), tFor('zh-CN')];

/** What the palette calls a widget type, whatever language the page is in. */
export function paletteNames(type: string): readonly string[] {
  const names = dictionaries.map((t) => t(`palette.widgets.${type}`, { defaultValue: '' }));
  return names.filter((name) => name !== '');
}
