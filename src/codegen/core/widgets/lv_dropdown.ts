import type { StyleChange } from '../../../model/styles/style-change.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { indent } from '../c/c-lines.ts';
import { escapeSymbol } from '../c/c-text.ts';
import { changesOfPart } from '../styles/changes-of-part.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { hasStatements } from './has-statements.ts';
import { optionsText } from './options-text.ts';
import { toSize } from './whole-numbers.ts';

export function dropdownContext(widget: WidgetNode, { target }: BuildContext) {
  const props = propsOf(widget, 'lv_dropdown');
  return {
    hasOptions: Boolean(widget.dropdownOptions?.length || props.options),
    options: optionsText(widget.dropdownOptions, props.options),
    hasSelected: typeof widget.properties.selected === 'number',
    selected: toSize(props.selected),
    dir: target.lv(`LV_DIR_${props.dir}`),
    symbol: escapeSymbol(props.symbol),
    selectedHighlight: props.selected_highlight,
  };
}

/** Registers the callback that styles the list when it opens. */
export function emitListStyleRegistration(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  // It was registered when the dropdown was made.
  if (build.language) return [];
  const lines = emitListStyles(widget, build);
  // What is left are comments about missing fonts, which need no callback.
  if (!hasStatements(lines)) return lines;
  return [`lv_obj_add_event_cb(${object}, ${callbackName(widget)}, LV_EVENT_READY, NULL);`];
}

/** The callbacks that style the open lists of a screen's or a component's dropdowns. */
export function emitDropdownListStyleCallbacks(widgets: WidgetTree, build: BuildContext): string[] {
  const dropdowns = [...walkWidgets(widgets)].filter(({ type }) => type === 'lv_dropdown');
  return dropdowns.flatMap((dropdown) => {
    const lines = emitListStyles(dropdown, build);
    return hasStatements(lines) ? [listStyleCallback(dropdown, lines, build)] : [];
  });
}

function listStyleCallback(
  dropdown: WidgetNode,
  lines: readonly string[],
  { target }: BuildContext,
): string {
  const opened = `${target.lv('lv_event_get_target')}(e)`;
  return [
    `static void ${callbackName(dropdown)}(lv_event_t *e)`,
    '{',
    ...indent([`lv_obj_t *list = lv_dropdown_get_list(${opened});`, '', ...lines]),
    '}',
  ].join('\n');
}

function callbackName({ varName }: WidgetNode): string {
  return `${varName}_list_style_cb`;
}

function emitListStyles(dropdown: WidgetNode, build: BuildContext): string[] {
  const whenOpened = { ...build, language: 'orv_get_language()' };
  return emitStyleChanges(splitDropdownPartStyles(dropdown), 'list', whenOpened);
}

/** The styles of the list, which lies on the screen and takes no font from its dropdown. */
function splitDropdownPartStyles(dropdown: WidgetNode): StyleChange[] {
  const ownFonts = changesOfPart(dropdown, 'main').filter(isDefaultFont);
  const list = withFonts(changesOfPart(dropdown, 'list'), ownFonts);
  const listFonts = list.filter(isFont).map((change) => ({ ...change, part: 'selected' }));
  const selected = withFonts(changesOfPart(dropdown, 'selected', 'selected'), listFonts);
  return [
    ...list,
    // LVGL draws the selected option as a checked one.
    ...selected.map((change) =>
      change.state === 'default' ? { ...change, state: 'checked' } : change,
    ),
    ...changesOfPart(dropdown, 'scrollbar', 'scrollbar'),
  ];
}

/** Adds the fonts unless there is an own one. */
function withFonts(changes: StyleChange[], fonts: readonly StyleChange[]): StyleChange[] {
  return changes.some(isDefaultFont) ? changes : [...changes, ...fonts];
}

function isDefaultFont(change: StyleChange): boolean {
  return isFont(change) && change.state === 'default';
}

function isFont({ property }: StyleChange): boolean {
  return property === 'text_font' || property === 'font_size';
}
