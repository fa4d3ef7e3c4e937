import type { CSSProperties } from 'react';
import { Scrollbars } from '../scrollbars.tsx';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { innerLook } from './derived-looks.ts';
import { layoutDropdownList } from './dropdown-list-layout.ts';
import { innerPadding } from './inner-padding.ts';
import { TextBlock } from './text-block.tsx';

interface DropdownListProps {
  readonly look: WidgetLook;
  readonly options: readonly string[];
  readonly selected: number;
  readonly dir: string;
}

/** The open list of a dropdown, which covers whatever is beside it on the screen. */
export function DropdownList({ look, options, selected, dir }: DropdownListProps) {
  const { w } = look.widget;
  const pads = look.pads('list');
  const border = look.number('border_width', 'list');
  const { lineHeight } = look.font('list');
  const lineSpace = look.number('text_line_space', 'list');
  const { height, pitch, top, hidden } = layoutDropdownList({
    optionCount: options.length,
    selected,
    lineHeight,
    lineSpace,
    border,
    pads,
    maxHeight: look.number('max_height', 'list'),
  });
  const { paddingLeft, paddingRight, paddingTop } = innerPadding(look, 'list');
  // The space between two lines belongs half to each of them.
  const halfSpace = Math.trunc(lineSpace / 2);
  const firstTop = top - halfSpace + Number(paddingTop) - pads.top;
  const row: CSSProperties = {
    boxSizing: 'border-box',
    height: pitch,
    paddingTop: halfSpace,
    paddingLeft,
    paddingRight,
    lineHeight: `${lineHeight}px`,
  };
  const selectedPart = 'selected' in look.context.fonts ? 'selected' : 'list';
  const bandHeight = look.font(selectedPart).lineHeight + lineSpace;
  const band: CSSProperties = {
    boxSizing: 'border-box',
    position: 'absolute',
    left: 0,
    right: 0,
    top: firstTop + selected * bandHeight,
    height: bandHeight,
  };
  const selectedCss = look.partCss('selected');
  const { color, letterSpacing, textDecoration, fontFamily, fontSize } = selectedCss;
  const selectedTextCss = { color, letterSpacing, textDecoration, fontFamily, fontSize };
  const size = { w, h: height };
  const parts = { list: 'main', scrollbar: 'scrollbar' };
  return (
    <div
      style={{ ...look.partCss('list'), ...noPadding, ...listCss, ...besideCss(look, dir), height }}
    >
      <div style={{ marginTop: firstTop }}>
        {options.map((text, index) => (
          <div key={index} style={row}>
            <TextBlock isUnbroken>{text}</TextBlock>
          </div>
        ))}
      </div>
      {/* The band reaches from edge to edge, below the border. */}
      <div style={{ ...selectedCss, ...noPadding, ...band, left: -border, right: -border }} />
      <div style={{ ...selectedTextCss, ...row, ...band }}>
        <TextBlock isUnbroken>{options[selected] ?? ''}</TextBlock>
      </div>
      <div style={{ position: 'absolute', top: 0, right: 0, width: w - 2 * border }}>
        <Scrollbars look={innerLook(look, 'lv_dropdown@list', size, parts)} hidden={hidden} />
      </div>
    </div>
  );
}

/** As wide as its longest option, and no narrower than a dropdown above or below it. */
const listCss: CSSProperties = {
  position: 'absolute',
  zIndex: 30,
  boxSizing: 'border-box',
  width: 'max-content',
  overflow: 'hidden',
  whiteSpace: 'pre',
};

function besideCss(look: WidgetLook, dir: string): CSSProperties {
  const { w, h } = look.widget;
  const corner = look.placed({ x: 0, y: 0, w, h });
  const [left, top] = [Number(corner.left), Number(corner.top)];
  switch (dir) {
    case 'LEFT':
      return { right: `calc(100% - ${left}px)`, top };
    case 'RIGHT':
      return { left: left + w, top };
    case 'TOP':
      return { left, bottom: `calc(100% - ${top}px)`, minWidth: w };
    default:
      return { left, top: top + h, minWidth: w };
  }
}
