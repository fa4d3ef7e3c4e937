import { contentInsets } from '../padded-boxes.ts';
import type { WidgetLook } from '../widget-look.ts';
import { TextBlock } from './text-block.tsx';

interface ButtonLabelProps {
  readonly look: WidgetLook;
  readonly children: string;
}

/** A label as wide as its text: nothing breaks or shortens it, but the button cuts it off. */
export function ButtonLabel({ look, children: text }: ButtonLabelProps) {
  const { w, h } = look.widget;
  const { left, right, top, bottom } = contentInsets(look);
  // It is in the middle of a button that has no room for its padding.
  const [above, below] = top + bottom <= h ? [top, bottom] : [0, 0];
  const room = h - above - below;
  const lineCount = text.split('\n').length;
  const height =
    lineCount * look.font().lineHeight + (lineCount - 1) * look.number('text_line_space');
  // LVGL halves both in whole pixels.
  const lower = (room % 2) - (height % 2);
  return (
    <div
      style={{
        ...look.placed({ x: 0, y: 0, w, h }),
        ...(left + right <= w && { paddingLeft: left, paddingRight: right }),
        paddingTop: above + Math.max(0, -lower),
        paddingBottom: below + Math.max(0, lower),
        textAlign: labelSide(look),
        display: 'flex',
        flexDirection: 'column',
        justifyContent: 'center',
        overflow: 'hidden',
      }}
    >
      <TextBlock isUnbroken lineAlign={String(look.value('text_align') ?? 'left').toLowerCase()}>
        {text}
      </TextBlock>
    </div>
  );
}

/** Where the label of a button lies. LVGL leaves it there, whatever the state says of its lines. */
export function labelSide(look: WidgetLook): 'left' | 'center' | 'right' {
  const align = look.value('text_align', 'main', 'default');
  if (align === 'LEFT') return 'left';
  return align === 'RIGHT' ? 'right' : 'center';
}
