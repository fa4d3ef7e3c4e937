/*
 * Produces the C statements that put the list-like texts of a widget, such as options, buttons,
 * cells or tabs, into the current language. The entry function takes the list fields of the
 * widget's type from a table, pairs the texts with their keys and C expressions, and hands them to
 * the emitter for that kind of field. Where children are addressed one by one, positions are
 * settled before untranslated entries are skipped, because the generated code finds a child by its
 * index. Dropdowns and rollers have no such children and get their whole list rewritten.
 */
import { readI18n } from '../../../model/texts/languages.ts';
import { type ListTextSetterKind, listTextSetterTable } from '../../../model/texts/text-setters.ts';
import { lookupTranslation } from '../../../model/texts/translations.ts';
import { listFieldTexts } from '../../../model/texts/widget-texts.ts';
import { normalizeListItems } from '../../../model/widgets/list-items.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { indent } from '../c/c-lines.ts';
import { renderLines } from '../templates/template-renderer.ts';
import { emitButtonMap, emitMessageButtons } from './button-texts.ts';
import { languageCodes } from './language-codes.ts';
import optionTextsC from './option-texts.c.hbs?raw';
import { translatedTextExpr } from './text-expressions.ts';
import { ifThen } from './text-setters.ts';

/** The texts of a list with the object that shows them. */
export interface TextList {
  readonly widget: WidgetNode;
  /**
   * A C expression. It can be pasted several times into one statement, so evaluating it must have
   * no side effects.
   */
  readonly object: string;
  /**
   * Holds the untranslated entries too, as the emitters derive positions from it.
   */
  readonly items: readonly ListText[];
  readonly build: BuildContext;
}

/**
 * Key and expression go together: without a key, the expression is a C literal of the text.
 */
export interface ListText {
  /** As it stands in the design. */
  readonly text: string;
  /** Absent for a text that is the same in all languages. */
  readonly key?: string;
  /** The text in the current language, as C. */
  readonly expr: string;
}

/** Shows the translations of the lists of a widget. */
export function emitListTextSetters(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  return Object.entries(listTextSetterTable[widget.type] ?? {}).flatMap(([field, kind]) => {
    const items = listTexts(widget, field, build);
    // One translated entry is enough to call the emitter. A list without any gives no lines, which
    // `shownContents` takes to mean that it doesn't depend on the language.
    const isTranslated = items.some(({ key }) => key);
    return isTranslated ? listTextSetters[kind]({ widget, object, items, build }) : [];
  });
}

function listTexts(widget: WidgetNode, field: string, build: BuildContext): ListText[] {
  // Runs parallel to the texts by index. It may be missing or shorter, and the texts beyond it
  // count as untranslated.
  const keys = widget.listTextKeys?.[field] ?? [];
  return listFieldTexts(widget, field).map((text, index) => {
    const key = keys[index] ?? '';
    return {
      text,
      key: build.textKeys.has(key) ? key : undefined,
      expr: translatedTextExpr(text, key, build),
    };
  });
}

/**
 * These functions stand further down and are found here because function declarations are hoisted.
 * As `const` arrows below this table they would throw when the module loads.
 */
const listTextSetters: Readonly<Record<ListTextSetterKind, (list: TextList) => string[]>> = {
  dropdown_options: emitOptionsBuffer,
  roller_options: emitOptionsBuffer,
  msgbox_buttons: emitMessageButtons,
  btnmatrix_map: emitButtonMap,
  list_items: emitListItems,
  table_cells: emitTableCells,
  span_items: emitSpans,
  tabview_tabs: emitTabNames,
  tabview_contents: emitTabContents,
  menu_items: emitMenuItems,
};

/** Leaves the others alone: the product may have put its own texts there, such as measured values. */
function forEachTranslated(
  items: readonly ListText[],
  emit: (item: ListText, index: number) => string[],
): string[] {
  // The index counts all items passed in, not just the translated ones: with keys on entries 0 and
  // 2, `emit` gets 0 and 2. Callers that drop entries have to do so before this call.
  return items.flatMap((item, index) => (item.key ? emit(item, index) : []));
}

function emitListItems({ widget, object, items, build }: TextList): string[] {
  const listItems = normalizeListItems(widget.listItems);
  return forEachTranslated(items, ({ expr }, index) => {
    const item = `lv_obj_get_child(${object}, ${index})`;
    if (listItems[index]?.type === 'text')
      return ifThen(item, `lv_label_set_text(${item}, ${expr});`);
    // An icon may stand before the label.
    const count = `${build.target.lv('lv_obj_get_child_cnt')}(${item})`;
    // The label is the last child: with an icon the count is 2 and the label is child 1, without
    // one it is child 0.
    const label = `lv_obj_get_child(${item}, ${count} - 1)`;
    return ifThen(`${item} && ${count} > 0`, `lv_label_set_text(${label}, ${expr});`);
  });
}

function emitTableCells({ widget, object, items }: TextList): string[] {
  const rows = widget.tableCells ?? [];
  // Turns the flat index of a text back into row and column. With rows of 2 and 3 cells, text 3 is
  // row 1, column 1, and text 4 is row 1, column 2, which is skipped below because the first row
  // has 2 columns.
  const cells = rows.flatMap((row, rowIndex) => row.map((_, col) => ({ row: rowIndex, col })));
  return forEachTranslated(items, ({ expr }, index) => {
    const { row, col } = cells[index] ?? { row: 0, col: 0 };
    // A longer row would get the table another column.
    const isShown = col < (rows[0]?.length ?? 0);
    return isShown ? [`lv_table_set_cell_value(${object}, ${row}, ${col}, ${expr});`] : [];
  });
}

function emitSpans({ object, items, build }: TextList): string[] {
  // The group is refreshed once, after the last span has its text, rather than after each one.
  return [
    ...forEachTranslated(items, ({ expr }, index) => [
      `lv_span_set_text(lv_spangroup_get_child(${object}, ${index}), ${expr});`,
    ]),
    `${build.target.lv('lv_spangroup_refr_mode')}(${object});`,
  ];
}

function emitTabNames({ object, items, build }: TextList): string[] {
  // Filtering comes first so that indexes match the tabs that exist: of "A", "" and "B", the last
  // is tab 1.
  return forEachTranslated(items.filter(hasText), ({ expr }, index) => [
    `${build.target.lv('lv_tabview_rename_tab')}(${object}, ${index}, ${expr});`,
  ]);
}

function emitTabContents({ widget, object, items, build }: TextList): string[] {
  // A tab exists by its name, not by its content. A named tab with blank content therefore keeps
  // its place in the count and is skipped in the callback instead.
  const onTabs = items.filter((_, index) => widget.tabPages?.[index]?.name?.trim());
  return forEachTranslated(onTabs, (item, index) => {
    const tab = `lv_obj_get_child(lv_tabview_get_content(${object}), ${index})`;
    return hasText(item) ? setFirstLabel(tab, item.expr, build) : [];
  });
}

function emitMenuItems({ widget, object, items, build }: TextList): string[] {
  const page = `${widget.varName}_sidebar_page`;
  const section = `${widget.varName}_section`;
  const count = build.target.lv('lv_obj_get_child_cnt');
  const setters = forEachTranslated(items.filter(hasText), ({ expr }, index) =>
    setFirstLabel(`lv_obj_get_child(${section}, ${index})`, expr, build, `${section} && `),
  );
  // Without setters the block would declare variables for nothing.
  if (setters.length === 0) return [];
  // The braces keep the two C variables local, so that these statements can stand next to others
  // in one function.
  return [
    '{',
    ...indent([
      `lv_obj_t *${page} = lv_menu_get_cur_sidebar_page(${object});`,
      `lv_obj_t *${section} = ${page} && ${count}(${page}) > 0`,
      `    ? lv_obj_get_child(${page}, 0)`,
      '    : NULL;',
      ...setters,
    ]),
    '}',
  ];
}

/** Blank items are never made, so they aren't counted either. */
function hasText({ text }: ListText): boolean {
  return text.trim() !== '';
}

function setFirstLabel(
  parent: string,
  expr: string,
  { target }: BuildContext,
  condition = '',
): string[] {
  // The parent is tested before its children are counted, and a condition passed in is tested
  // before both. The menu uses that to check its section pointer before asking it for a child.
  return ifThen(
    `${condition}${parent} && ${target.lv('lv_obj_get_child_cnt')}(${parent}) > 0`,
    `lv_label_set_text(lv_obj_get_child(${parent}, 0), ${expr});`,
  );
}

/** Gives a dropdown or a roller all its options anew. The same one stays selected. */
function emitOptionsBuffer({ widget, object, items, build }: TextList): string[] {
  const { type, varName } = widget;
  const { lv, traits } = build.target;
  // The buffer has room for the longest language and the closing zero byte, but at least 256
  // bytes. "Aus" and "Größe" take 3 + 1 + 7 = 11 bytes, so 12 with the zero, and the minimum
  // applies.
  return renderLines(optionTextsC, {
    type,
    object,
    buffer: `${varName}_opts`,
    size: Math.max(256, longestText(items, build) + 1),
    traits,
    options: items.map(({ expr }) => expr),
    mode: type === 'lv_roller' && lv(`LV_ROLLER_MODE_${propsOf(widget, 'lv_roller').mode}`),
    // Events for opening the list would hear of it.
    isFitted:
      type === 'lv_dropdown' && !widget.events?.some(({ code }) => /_(ALL|READY)$/.test(code)),
  });
}

/** How many bytes the texts take together, in the language that needs most. */
function longestText(items: readonly ListText[], { project }: BuildContext): number {
  const i18n = readI18n(project);
  const lengths = languageCodes(project).map((code) => {
    // Untranslated options count with their own text, since the whole list is written, not just
    // its translated part.
    const texts = items.map(({ key, text }) => (key ? lookupTranslation(i18n, key, code) : text));
    return Buffer.byteLength(texts.join('\n'));
  });
  return Math.max(...lengths);
}
