/*
 * Draws a table cell by cell: a painted box for background and borders, and over it the text when
 * there is one. The default styles are laid under the look first, and the padding, borders and
 * text styles are read from that combined look. The layout gives each cell two boxes, one for its
 * text and one that its borders may widen. Scrollbars come last, so that they lie over the cells.
 */
import { type CSSProperties, Fragment } from 'react';
import { isBorderSide } from '../../../model/styles/border-sides.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { cellRows, tableGridGeometry } from '../../../model/widgets/table-grid.ts';
import { PartBox } from '../part-box.tsx';
import { PreviewBox } from '../preview-box.tsx';
import { Scrollbars } from '../scrollbars.tsx';
import { previewPalette } from '../styles/preview-palette.ts';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { styledLook, styleOf, themedText } from './derived-looks.ts';
import { scrollOverflow } from './scroll-overflow.ts';
import { StraightCut } from './straight-cut.tsx';
import { layoutTableCells } from './table-cells-layout.ts';
import { TextBlock } from './text-block.tsx';

export function TablePreview({ widget, look }: PreviewProps) {
  const props = propsOf(widget, 'lv_table');
  const cells = cellRows(widget.tableCells, props.cells);
  const table = styledLook(look, tableStyle);
  // The border and padding come from the styled table and not from the plain look, so that the
  // defaults of 0 count where the user has set nothing.
  const layout = layoutTableCells({
    ...widget,
    border: table.number('border_width'),
    pads: table.pads(),
    grid: tableGridGeometry({ ...widget, styleChanges: look.context.changes }, cells),
    reach: borderReach(table),
  });
  return (
    <PreviewBox look={table}>
      <StraightCut look={table}>
        {layout.map(({ row, col, box, painted }) => {
          // A row may have fewer texts than the grid has columns. Such a cell, like one with
          // blanks alone, gets its box but no text.
          const text = cells[row]?.[col]?.trim();
          // Row and column are added just to find the first cell, as the sum is 0 nowhere else.
          const state = cellState(table, row + col);
          return (
            <Fragment key={`${row} ${col}`}>
              <PartBox look={table} part="items" state={state} box={painted} />
              {text && (
                <div
                  style={{
                    ...textCss(table, state),
                    ...table.placed(box),
                    ...middle(table, box.h),
                  }}
                >
                  <TextBlock>{text}</TextBlock>
                </div>
              )}
            </Fragment>
          );
        })}
        <Scrollbars look={table} hidden={scrollOverflow(props.scrollbar_mode, 0, 0)} />
      </StraightCut>
    </PreviewBox>
  );
}

/** In some versions, keys and the touch screen start from the first cell. */
function cellState(table: WidgetLook, index: number): string {
  // The first cell can take the state of the whole widget, the others have that of the items part.
  // Checked and disabled then fall back to the default.
  const state =
    index === 0 && table.traits.startsAtFirstCell ? table.context.state : table.stateOf('items');
  // Cells are only touched.
  return ['checked', 'disabled'].includes(state) ? 'default' : state;
}

/** What generated code sets before the user's own styles. */
const tableStyle = [
  ...styleOf('main', {
    pad_left: 0,
    pad_right: 0,
    pad_top: 0,
    pad_bottom: 0,
    border_width: 0,
  }),
  ...themedText,
  ...styleOf('items', {
    pad_left: 2,
    pad_right: 2,
    pad_top: 2,
    pad_bottom: 2,
    border_side: 'FULL',
    border_width: 1,
    border_color: previewPalette.textMuted,
  }),
];

/** Half a border reaches into the cell before, the larger half into the one behind. */
function borderReach(table: WidgetLook) {
  const width = table.number('border_width', 'items');
  const side = table.value('border_side', 'items');
  // A border of 3 reaches 1 px to the left and top and 2 px to the right and bottom. The two
  // halves add up to the full width, so that neighbours share one line.
  const [less, more] = [Math.floor(width / 2), Math.ceil(width / 2)];
  return {
    left: isBorderSide(side, 'LEFT') ? less : 0,
    top: isBorderSide(side, 'TOP') ? less : 0,
    right: isBorderSide(side, 'RIGHT') ? more : 0,
    bottom: isBorderSide(side, 'BOTTOM') ? more : 0,
  };
}

/**
 * Picks the text properties alone, as the background and border of the cell are already painted by
 * its box.
 */
function textCss(table: WidgetLook, state: string): CSSProperties {
  const { color, letterSpacing, textAlign, textDecoration } = table.partCss('items', { state });
  return { ...table.fontCss('items', state), color, letterSpacing, textAlign, textDecoration };
}

/** The middle as LVGL finds it, in whole pixels. */
function middle(table: WidgetLook, height: number): CSSProperties {
  const { left, right } = table.pads('items');
  // Spread after the placed box, so this height replaces the box's own: 25 becomes 24, whose half
  // is a whole number. Text that is too high is cut off.
  return {
    display: 'grid',
    alignContent: 'center',
    height: 2 * Math.floor(height / 2),
    paddingLeft: left,
    paddingRight: right,
    overflow: 'hidden',
  };
}
