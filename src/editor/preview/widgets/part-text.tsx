import type { WidgetLook } from '../widget-look.ts';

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
  const { color, letterSpacing } = look.partCss(part);
  return (
    <text
      x={x}
      y={top + lineHeight - baseLine}
      textAnchor={anchor}
      fill="currentColor"
      style={{ ...look.fontCss(part), color, letterSpacing }}
    >
      {children}
    </text>
  );
}
