import type { ListItemType } from '../../model/widgets/list-items.ts';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetLists } from '../../model/widgets/widget-lists.ts';

/**
 * What a design takes of LVGL's memory, in bytes on a 32-bit chip. All of it was measured:
 * `measured-memory.test.ts` shows each type of widget on an emulated one, asks LVGL's own monitor,
 * and tells which cost is no longer true.
 */
export interface HeapCosts {
  /** Without a project: a display with its theme. */
  readonly lvgl: number;
  readonly screen: number;
  readonly event: number;
  readonly styleChange: number;
  /** For each but the main part in its default state, which always has a style. */
  readonly partAndState: number;
  /** As they are created, without their texts and entries. */
  readonly widgets: Readonly<Partial<Record<WidgetType, number>>>;
  /** Besides their texts. */
  readonly entries: Readonly<Partial<Record<keyof WidgetLists, number>>>;
  readonly listItems: Readonly<Record<ListItemType, number>>;
  readonly chartValue: number;
}
