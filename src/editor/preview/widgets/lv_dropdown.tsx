import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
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
  const selected = Math.min(last, Math.max(0, props.selected));
  const isOpen = ['list', 'selected', 'scrollbar'].includes(look.context.part);
  return (
    <PreviewBox look={look}>
      <div style={{ ...rowPlace(look), flexDirection: dir === 'LEFT' ? 'row-reverse' : 'row' }}>
        <div style={{ ...textCss, justifyContent: dir === 'LEFT' ? 'flex-end' : 'flex-start' }}>
          <TextBlock isUnbroken>{options[selected] ?? ''}</TextBlock>
        </div>
        <span style={{ ...look.partCss('indicator'), flex: 'none' }}>
          <SymbolText>{props.symbol || '\uF078'}</SymbolText>
        </span>
      </div>
      {isOpen && <DropdownList look={look} options={options} selected={selected} dir={dir} />}
    </PreviewBox>
  );
}

function rowPlace(look: WidgetLook): CSSProperties {
  const row = { display: 'flex', overflow: 'hidden' };
  if (!look.traits.centersDropdownTexts) return row;
  const { x, w } = contentBox(look);
  return { ...row, ...look.placed({ x, y: 0, w, h: look.widget.h }), alignItems: 'center' };
}

/** Text that is too long runs on below the symbol. */
const textCss: CSSProperties = { display: 'flex', flex: 1, minWidth: 0 };
