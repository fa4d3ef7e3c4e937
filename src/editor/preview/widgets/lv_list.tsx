/*
 * Draws a list row by row, at the places that the list layout gives. Where the look wraps item
 * texts, the layout needs their line counts, which depend on real letter widths. So an empty
 * element in the item font is measured first, and the counts go into the layout that is drawn.
 * That layout also tells how much is hidden, which the scrollbars need.
 */
import type { CSSProperties } from 'react';
import { shownText } from '../../../model/texts/right-to-left.ts';
import { textLines } from '../../../model/texts/text-lines.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { PreviewBox } from '../preview-box.tsx';
import { Scrollbars } from '../scrollbars.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { innerPadding } from './inner-padding.ts';
import { letterMeasures } from './letter-measures.ts';
import { layoutList, type ListRow, listTextWidth } from './list-layout.ts';
import { scrollOverflow } from './scroll-overflow.ts';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';
import { useMeasured } from './use-measured.ts';

/** Only one item shows the state that the user looks at. */
export function ListPreview({ widget, look }: PreviewProps) {
  const { ref, measured: lineCounts } = useMeasured((element) => {
    if (!look.traits.wrapsListTexts) return undefined;
    const measures = letterMeasures(element);
    // The counts stay in row order, with null for rows that do not wrap, so that each can be
    // matched to its row by index. This layout gets no counts, as it only supplies the rows to
    // count.
    return layoutList(look).rows.map((row) =>
      isWrapped(look, row)
        ? textLines(shownText(row.item.text), listTextWidth(look), measures).length
        : null,
    );
  });
  // The measured element needs the same letter spacing as the item texts, or lines would break at
  // other places.
  const { letterSpacing } = look.partCss('item_text');
  const { rows, hiddenHeight } = layoutList(look, lineCounts);
  const { scrollbar_mode: mode } = propsOf(widget, 'lv_list');
  return (
    <PreviewBox look={look} style={{ overflow: 'hidden' }}>
      <div ref={ref} style={{ ...look.fontCss('item_text'), letterSpacing }} />
      {rows.map((row, index) => (
        <ListItemRow key={index} look={look} row={row} />
      ))}
      {/* With widgets in the list, the bars lie over these. */}
      {widget.children.length === 0 && (
        <Scrollbars look={look} hidden={scrollOverflow(mode, 0, hiddenHeight)} />
      )}
    </PreviewBox>
  );
}

/**
 * Rows of other parts stay on one line even where the look wraps item texts.
 */
function isWrapped({ traits }: WidgetLook, { part }: ListRow): boolean {
  return traits.wrapsListTexts && part === 'item_text';
}

function ListItemRow({ look, row }: { look: WidgetLook; row: ListRow }) {
  // The growth is added to the padding on each side. These paddings and the placed box follow the
  // part's CSS in the style, so they win over its values.
  const { item, part, state, box, growth, icon } = row;
  const { lineHeight } = look.font(part, state);
  const padding = innerPadding(look, part, state);
  return (
    <div
      style={{
        ...look.partCss(part, { state }),
        paddingLeft: padding.paddingLeft + growth.left,
        paddingRight: padding.paddingRight + growth.right,
        paddingTop: padding.paddingTop + growth.top,
        paddingBottom: padding.paddingBottom + growth.bottom,
        ...look.placed(box),
        display: 'flex',
        lineHeight: `${lineHeight}px`,
      }}
    >
      {item.type === 'symbol' && item.symbol && <SymbolText>{item.symbol}</SymbolText>}
      {icon && <span style={iconCss(icon)} />}
      <div style={oneLine}>
        <TextBlock isUnbroken={!isWrapped(look, row)}>{item.text}</TextBlock>
      </div>
    </div>
  );
}

/**
 * The icon never shrinks to make room for a long text, and without a URL it still takes up its
 * width and height.
 */
function iconCss({ url, width, height }: NonNullable<ListRow['icon']>): CSSProperties {
  return {
    flex: 'none',
    width,
    height,
    backgroundImage: url && `url("${url}")`,
    backgroundSize: '100% 100%',
  };
}

/**
 * A flex item does not shrink below its content by default. The zero minimum lets a long text be
 * cut at the end of its row.
 */
const oneLine: CSSProperties = { flex: 1, minWidth: 0, overflow: 'hidden' };
