/*
 * Draws a dropdown as a row of selected text and symbol, and below it the open list when one of
 * the list's parts is being styled. The selected index is brought into range once and serves both.
 * With the direction LEFT the row is reversed, so the symbol comes before the text.
 */
import type { CSSProperties } from 'react';
import { insetBox } from '../../../model/geometry/insets.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { allInsets } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { DropdownList } from './dropdown-list.tsx';
import { optionTexts } from './option-texts.ts';
import { SymbolText } from './symbol-text.tsx';
import { TextBlock } from './text-block.tsx';

export function DropdownPreview({ widget, look }: PreviewProps) {
  const props = propsOf(widget, 'lv_dropdown');
  const { dir } = props;
  const options = optionTexts(look, 'dropdownOptions', props.options);
  const last = options.length - 1;
  // With three options, 5 becomes 2. Without options it is -1, and the text falls back to an empty
  // one.
  const selected = Math.min(last, Math.max(0, props.selected));
  const isOpen = ['list', 'selected', 'scrollbar'].includes(look.context.part);
  // The state of an open list is its own.
  const box = isOpen ? look.with({ state: 'default' }) : look;
  // The box gets the look in its default state while the list is open, but the list gets the
  // original look, so the previewed state shows there.
  return (
    <PreviewBox look={box}>
      <div style={{ ...rowPlace(box), flexDirection: dir === 'LEFT' ? 'row-reverse' : 'row' }}>
        <div style={{ ...textCss, justifyContent: dir === 'LEFT' ? 'flex-end' : 'flex-start' }}>
          <TextBlock isUnbroken>{options[selected] ?? ''}</TextBlock>
        </div>
        <div style={{ ...box.partCss('indicator'), display: 'grid', flex: 'none' }}>
          <SymbolText>{shownSymbol(props.symbol)}</SymbolText>
        </div>
      </div>
      {isOpen && <DropdownList look={look} options={options} selected={selected} dir={dir} />}
    </PreviewBox>
  );
}

/** LVGL takes plain letters for the name of a file. */
function shownSymbol(symbol: string): string {
  // "file.png" begins with a printable ASCII character and shows nothing, "▾" is kept, and an
  // empty symbol becomes the usual arrow.
  return /^[ -~]/.test(symbol) ? '' : symbol || '\uF078';
}

function rowPlace(look: WidgetLook): CSSProperties {
  const { w: outerWidth, h } = look.widget;
  const { x, y, w } = insetBox({ x: 0, y: 0, w: outerWidth, h }, allInsets(look));
  const isCentred = look.traits.centersDropdownTexts;
  // Centred texts use the whole height. Others begin below the inset, which is limited to h so
  // that the remaining height can't be negative.
  const top = isCentred ? 0 : Math.min(y, h);
  return {
    // LVGL 8 counts a pixel too many at the right.
    ...look.placed({ x, y: top, w: isCentred ? w : Math.max(0, w - 1), h: h - top }),
    display: 'flex',
    alignItems: isCentred ? 'center' : 'flex-start',
    overflow: 'hidden',
  };
}

/** Text that is too long runs on below the symbol. */
const textCss: CSSProperties = { display: 'flex', flex: 1, minWidth: 0 };
