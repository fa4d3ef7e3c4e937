import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import { greyFilter } from '../styles/state-filters.ts';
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
  const selected = Math.min(last, Math.max(0, props.selected));
  const isOpen = ['list', 'selected', 'scrollbar'].includes(look.context.part);
  const isGrey = look.traits.greysDropdowns && look.context.state === 'disabled';
  return (
    <PreviewBox look={look} style={isGrey ? { filter: greyFilter } : undefined}>
      <div style={{ ...rowPlace(look), flexDirection: dir === 'LEFT' ? 'row-reverse' : 'row' }}>
        <div style={{ ...textCss, justifyContent: dir === 'LEFT' ? 'flex-end' : 'flex-start' }}>
          <TextBlock isUnbroken>{options[selected] ?? ''}</TextBlock>
        </div>
        <div style={{ ...look.partCss('indicator'), display: 'grid', flex: 'none' }}>
          <SymbolText>{props.symbol || '\uF078'}</SymbolText>
        </div>
      </div>
      {isOpen && <DropdownList look={look} options={options} selected={selected} dir={dir} />}
    </PreviewBox>
  );
}

function rowPlace(look: WidgetLook): CSSProperties {
  const { h } = look.widget;
  const { x, y, w } = contentBox(look);
  const isCentred = look.traits.centersDropdownTexts;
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
