import { toCStringLiteral } from '../c/c-text.ts';
import { renderLines } from '../templates/template-renderer.ts';
import buttonTextsC from './button-texts.c.hbs?raw';
import type { ListText, TextList } from './list-text-setters.ts';

/** Gives a button matrix its texts anew, row by row. */
export function emitButtonMap(list: TextList): string[] {
  let start = 0;
  const rows = (list.widget.btnMatrixMap ?? []).map((row) => {
    const items = list.items.slice(start, (start += row.length));
    return buttonTexts(items);
  });
  const map = rows
    .filter((row) => row.length > 0)
    .flatMap((row, index) => (index === 0 ? row : [toCStringLiteral('\n'), ...row]));
  return emitStaticTextArray(list, map, { name: 'map', matrix: list.object });
}

export function emitMessageButtons(list: TextList): string[] {
  return list.build.target.messageBox.setButtonTexts(list, buttonTexts(list.items));
}

/** The texts of the buttons that were made. LVGL takes an empty one for the end of its map. */
function buttonTexts(items: readonly ListText[]): string[] {
  return items
    .filter(({ text }) => text.trim())
    .map(({ text, key, expr }) => (key ? expr : toCStringLiteral(text.trim())));
}

/** Sets the map of a button matrix, which has to last as long as the matrix. */
export function emitStaticTextArray(
  { widget, build }: TextList,
  map: readonly string[],
  { name, matrix, isOptional = false }: { name: string; matrix: string; isOptional?: boolean },
): string[] {
  if (map.length === 0) return [];
  return renderLines(buttonTextsC, {
    matrix,
    isOptional,
    name: `${widget.varName}_${name}_lang`,
    map: [...map, '""'],
    setMap: build.target.lv('lv_btnmatrix_set_map'),
  });
}
