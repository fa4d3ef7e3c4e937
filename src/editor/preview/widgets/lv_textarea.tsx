import type { CSSProperties } from 'react';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { contentBox } from '../padded-boxes.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps, WidgetLook } from '../widget-look.ts';
import { ScrollArea } from './scroll-area.tsx';
import { StraightCut } from './straight-cut.tsx';
import { TextBlock } from './text-block.tsx';

export function TextAreaPreview({ widget, look }: PreviewProps) {
  const { w, h } = widget;
  const { text, ...props } = propsOf(widget, 'lv_textarea');
  const shown = props.password_mode === 'ON' ? '•'.repeat(text.length) : text;
  const isUnbroken = props.wrap_mode !== 'ON';
  const content = contentBox(look);
  const cursor = <span style={{ ...look.partCss('cursor'), ...cursorCss }} />;
  return (
    <PreviewBox look={look} style={{ textAlign: textAligns.get(props.align) ?? 'left' }}>
      {text === '' && <Placeholder look={look}>{props.placeholder}</Placeholder>}
      <ScrollArea
        look={look}
        isWrapped={!isUnbroken}
        showsEnd={look.traits.showsTextEnd}
        style={look.placed({ x: 0, y: 0, w, h })}
      >
        <div style={{ minWidth: content.w }}>
          <TextBlock isUnbroken={isUnbroken} cursor={cursor}>
            {shown}
          </TextBlock>
        </div>
      </ScrollArea>
    </PreviewBox>
  );
}

/** It scrolls with the empty line of the text only. What has no room is cut off. */
function Placeholder({ look, children }: { readonly look: WidgetLook; readonly children: string }) {
  const { x, y, w, h } = contentBox(look);
  const { fitsPlaceholders } = look.traits;
  const room = fitsPlaceholders ? w : look.widget.w;
  const scrolled = fitsPlaceholders ? Math.max(0, look.font().lineHeight - h) : 0;
  return (
    <StraightCut look={look}>
      <div
        style={{ ...look.placed({ x, y: y - scrolled, w: room, h: 0 }), color: placeholderColor }}
      >
        <TextBlock>{children}</TextBlock>
      </div>
    </StraightCut>
  );
}

/** The theme's, which has no part for it. */
const placeholderColor = '#bdbdbd';

/** It begins a pixel before the next letter, and takes no room. */
const cursorCss: CSSProperties = {
  display: 'inline-block',
  boxSizing: 'border-box',
  width: 2,
  height: 'var(--line-height)',
  marginLeft: -1,
  marginRight: -1,
  verticalAlign: 'calc(-1 * var(--base-line))',
};

const textAligns: ReadonlyMap<string, CSSProperties['textAlign']> = new Map([
  ['CENTER', 'center'],
  ['RIGHT', 'right'],
]);
