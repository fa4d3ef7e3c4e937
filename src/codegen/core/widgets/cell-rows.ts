import { parseTableCells } from '../../../model/widgets/table-grid.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { propString } from './widget-props.ts';

type Rows = readonly (readonly string[])[];

/** Rows of buttons or cells. Older projects have them as text. */
export function cellRows(widget: WidgetNode, rows: Rows = [], textProperty: string): Rows {
  return rows.length > 0 ? rows : parseTableCells(propString(widget, textProperty) ?? '');
}
