/*
 * Splits the style changes of a widget by the object that has to take them, and joins the C for
 * all of these. What belongs to the widget goes to emitStyleChanges, for a calendar in two runs
 * with different targets. Types listed in innerObjects then add lines from their own emitter,
 * which is handed the whole widget and not the changes left out here.
 */
import { partImageSize } from '../../../model/resources/part-image-size.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { emitSmallestRadius } from '../widgets/lv_arclabel.ts';
import { emitListStyleRegistration } from '../widgets/lv_dropdown.ts';
import { emitListItemStyles } from '../widgets/lv_list.ts';
import { emitMenuPartStyles } from '../widgets/lv_menu.ts';
import { emitMsgboxPartStyles } from '../widgets/lv_msgbox.ts';
import { emitVisibleRowCount } from '../widgets/lv_roller.ts';
import { emitSpinboxButtonStyles } from '../widgets/lv_spinbox.ts';
import { emitCursorInSight } from '../widgets/lv_textarea.ts';
import { emitStyleChanges, type SizeOfImage } from './emit-style-changes.ts';

/** Styles a widget and the objects inside it. */
export function emitWidgetStyles(
  widget: WidgetNode,
  object: string,
  build: BuildContext,
): string[] {
  const { type, styleChanges = [] } = widget;
  const inner = innerObjects.get(type);
  // The same part can go either way: "selected" is an inner object of a dropdown, but stays with a
  // roller and becomes LV_PART_SELECTED there.
  const isInner = (part: string) => buttonParts.includes(part) || inner?.parts.includes(part);
  const own = styleChanges.filter(({ part }) => !isInner(part));
  // The days of a calendar are a button matrix inside it.
  const isForDays = ({ part }: StyleChange) => type === 'lv_calendar' && part !== 'main';
  // The size depends on the widget and the part that is styled, so it is worked out for each
  // change.
  const sizeOf: SizeOfImage = (change) => partImageSize(widget, change, build.project);
  return [
    ...emitStyleChanges(
      own.filter((change) => !isForDays(change)),
      object,
      build,
      sizeOf,
    ),
    ...emitStyleChanges(
      own.filter(isForDays),
      `lv_calendar_get_btnmatrix(${object})`,
      build,
      sizeOf,
    ),
    ...(inner?.emit(widget, object, build) ?? []),
  ];
}

/**
 * With an empty list of parts, the widget keeps its changes and the emitter merely adds lines
 * after them.
 */
interface InnerObjects {
  /** What the designer calls them. */
  readonly parts: readonly string[];
  /**
   * Takes the same C expression for the widget as emitWidgetStyles.
   */
  readonly emit: (widget: WidgetNode, object: string, build: BuildContext) => string[];
}

/** The types with objects inside that have styles of their own. */
const innerObjects: ReadonlyMap<string, InnerObjects> = new Map([
  ['lv_arclabel', { parts: [], emit: emitSmallestRadius }],
  ['lv_dropdown', { parts: ['list', 'selected', 'scrollbar'], emit: emitListStyleRegistration }],
  ['lv_list', { parts: ['item_btn', 'item_text'], emit: emitListItemStyles }],
  ['lv_menu', { parts: ['buttonBox', 'items', 'title'], emit: emitMenuPartStyles }],
  ['lv_msgbox', { parts: ['title', 'text', 'button'], emit: emitMsgboxPartStyles }],
  ['lv_roller', { parts: [], emit: emitVisibleRowCount }],
  ['lv_spinbox', { parts: ['button'], emit: emitSpinboxButtonStyles }],
  ['lv_textarea', { parts: [], emit: emitCursorInSight }],
]);

/** Changes of these parts never reach the widget itself, whatever its type. */
const buttonParts = ['item_btn', 'item_text', 'button'];
