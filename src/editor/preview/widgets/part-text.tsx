import type { WidgetLook } from '../widget-look.ts';
import { styleOf } from './derived-looks.ts';

interface PartTextProps {
  readonly look: WidgetLook;
  readonly part: string;
  readonly x: number;
  /** The upper edge of the text's line, as LVGL counts it. */
  readonly top: number;
  readonly anchor: 'start' | 'middle' | 'end';
  readonly children: string;
}

/** A text of one line in an SVG drawing. What the part doesn't set comes from the widget. */
export function PartText({ look, part, x, top, anchor, children }: PartTextProps) {
  const { lineHeight, baseLine } = look.font(part);
  const own = look.partCss(part);
  const { color } = own.color ? own : look.partCss(part, { base: inheritedColor(look, part) });
  return (
    <text
      x={x}
      y={top + lineHeight - baseLine}
      textAnchor={anchor}
      fill="currentColor"
      style={{
        ...look.fontCss(part),
        ...look.letterOpacity(part),
        color,
        letterSpacing: own.letterSpacing,
        opacity: 'var(--letter-opacity, 1)',
      }}
    >
      {children}
    </text>
  );
}

/** A part may fade a colour that it has from the widget. */
function inheritedColor(look: WidgetLook, part: string) {
  return styleOf(part, {
    text_color: look.color('text_color') ?? '#000000',
    text_opa: look.number('text_opa'),
  });
}
