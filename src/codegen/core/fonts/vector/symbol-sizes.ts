import { oncePerProject } from '../../../../model/project/once-per-project.ts';
import type { WidgetType } from '../../../../model/widgets/widget-catalogue.ts';
import { collectFontRequests, type FontRequest } from '../font-requests.ts';
import { listVectorFonts } from './vector-fonts.ts';

/**
 * The sizes of LVGL's own font that lend vector fonts their symbols, such as ✓: font files have
 * none. By the symbol of the vector font, and only for those whose texts have some.
 */
export const symbolSizes = oncePerProject((project): ReadonlyMap<string, number> => {
  const fonts = listVectorFonts(project);
  if (fonts.length === 0) return new Map();
  const requests = [...collectFontRequests(project).values()].filter(showsSymbols);
  const needSymbols = fonts.filter((font) =>
    requests.some(
      ({ kind, fontFile, size }) =>
        kind === 'vector' && fontFile === font.fontFile && Math.round(size) === font.size,
    ),
  );
  return new Map(needSymbols.map(({ symbol, size }) => [symbol, nearestSize(size)]));
});

function showsSymbols({ chars, readers }: FontRequest): boolean {
  return (
    [...chars].some((char) => char >= '\uf000' && char <= '\uf8ff') ||
    readers.some(({ widget }) => symbolWidgets.includes(widget.type))
  );
}

/** Widgets that draw symbols which stand in none of their texts. */
const symbolWidgets: readonly string[] = [
  'lv_calendar',
  'lv_checkbox',
  'lv_dropdown',
  'lv_keyboard',
  'lv_list',
  'lv_menu',
  'lv_msgbox',
  'lv_spinbox',
  'lv_win',
] satisfies readonly WidgetType[];

/** LVGL has its font in every second size. */
const nearestSize = (size: number) => Math.min(48, Math.max(8, 2 * Math.round(size / 2)));
