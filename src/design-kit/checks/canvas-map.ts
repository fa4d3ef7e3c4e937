/*
 * Draws a screen as a grid of characters, with a legend that tells which letter is which widget.
 * The cell size follows from the width alone; each entry is then turned into a range of rows and
 * columns and filled in with its letter. Entries must come in drawing order, since a later one
 * overwrites the cells of an earlier one.
 */
import type { Size } from '../../model/geometry/box.ts';
import { displayText, type PlacedEntry } from './layout/flat-widgets.ts';

/** A picture of characters: every widget is a letter. */
export interface CanvasMap {
  readonly cell: string;
  readonly lines: readonly string[];
  readonly legend: readonly string[];
}

const columnsWanted = 60;
/**
 * Enough for 62 widgets; those after them all share the "*" of letterOf.
 */
const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';

/** Later widgets cover earlier ones, as on the display. */
export function drawCanvasMap(
  entries: readonly PlacedEntry[],
  width: number,
  height: number,
): CanvasMap {
  // A 480x272 screen gets cells of 8x16 px, and so 60 columns and 17 rows. Rounding up gives a
  // partly filled last row or column a cell too.
  const cell = cellSize(width);
  const columns = Math.ceil(width / cell.w);
  const rows = Math.ceil(height / cell.h);
  const grid = Array.from({ length: rows }, () => Array<string>(columns).fill(' '));
  entries.forEach((entry, index) => {
    const [top, bottom, left, right] = coveredCells(entry, cell, rows, columns);
    // slice copies the list of rows but not the rows themselves, so fill writes into the grid.
    for (const row of grid.slice(top, bottom)) row.fill(letterOf(index), left, right);
  });
  const border = `+${'-'.repeat(columns)}+`;
  return {
    cell: `${cell.w}x${cell.h} px per character; the map is ${columns} x ${rows} characters for the ${width}x${height} screen`,
    lines: [border, ...grid.map((row) => `|${row.join('')}|`), border],
    legend: entries.map(legendLine),
  };
}

/** Characters are about twice as high as wide. */
function cellSize(width: number): Size {
  // Rounding up keeps the map within 60 columns: a width of 100 gives 2 px and 50 columns. The
  // lower limit of 1 avoids a division by zero.
  const w = Math.max(1, Math.ceil(width / columnsWanted));
  return { w, h: 2 * w };
}

const letterOf = (index: number) => letters[index] ?? '*';

function legendLine({ widget, x, y }: PlacedEntry, index: number): string {
  const text = displayText(widget);
  const { varName, type, w, h } = widget;
  return `${letterOf(index)} = ${varName} (${type})${text ? ` "${text}"` : ''} x=${x} y=${y} ${w}x${h}`;
}

/** The cells whose centres the widget covers, or the cell that it lies in when it covers none. */
function coveredCells({ widget, x, y }: PlacedEntry, cell: Size, rows: number, columns: number) {
  const within = (count: number, at: number) => Math.min(count, Math.max(0, at));
  // Gives the first cell whose centre is at or behind the edge. With cells of 4 px, an edge at 5
  // gives ceil(0.75) = 1: the centre of cell 0 is at 2, that of cell 1 at 6.
  const firstBehind = (edge: number, size: number, count: number) =>
    within(count, Math.ceil(edge / size - 0.5));
  const [top, bottom] = [y, y + widget.h].map((edge) => firstBehind(edge, cell.h, rows));
  const [left, right] = [x, x + widget.w].map((edge) => firstBehind(edge, cell.w, columns));
  if (top !== bottom && left !== right) return [top, bottom, left, right];
  // A 1x1 widget at x=70 with cells 2 px wide has 35 as both left and right, so it gets column
  // floor(70.5 / 2) = 35. The limits put a widget outside of the screen into the nearest cell at
  // the border.
  const row = within(rows - 1, Math.floor((y + widget.h / 2) / cell.h));
  const column = within(columns - 1, Math.floor((x + widget.w / 2) / cell.w));
  return [row, row + 1, column, column + 1];
}
