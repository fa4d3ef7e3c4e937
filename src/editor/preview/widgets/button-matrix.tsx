import type { CSSProperties } from 'react';
import type { Box } from '../../../model/geometry/box.ts';
import { insetBox } from '../../../model/lvgl/theme-layout.ts';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { layoutButtons } from './button-matrix-layout.ts';
import '../text-line.css';
import { letterMeasures } from './letter-measures.ts';
import { type FittedLine, fitLine } from './text-lines.ts';
import { useMeasured } from './use-measured.ts';

export interface MatrixButton {
  readonly text: string;
  readonly css: CSSProperties;
  /** The width as a share of the row's; 1 when absent. */
  readonly units?: number;
}

interface ButtonMatrixProps {
  /** Of the matrix itself, which may be an object inside a widget. */
  readonly look: WidgetLook;
  readonly rows: readonly (readonly MatrixButton[])[];
}

/** The buttons of an lv_btnmatrix. Keyboards, calendars and tabs are made of them as well. */
export function ButtonMatrix({ look, rows }: ButtonMatrixProps) {
  const units = rows.map((row) => row.map((button) => button.units ?? 1));
  const gaps = { row: look.number('pad_row'), column: look.number('pad_column') };
  const boxes = layoutButtons(units, buttonArea(look), gaps).flat();
  const buttons = rows.flat();
  const { ref, measured: lines } = useMeasured((element) => {
    const measures = letterMeasures(element);
    return buttons.map(({ text }) => fitLine(text, measures));
  });
  return (
    <div ref={ref} style={look.fontCss('items')}>
      {boxes.map((box, index) => {
        const { text = '', css = {} } = buttons[index] ?? {};
        return (
          <div key={index} style={{ ...css, ...noPadding, ...look.placed(box) }}>
            <span className="text-line" style={labelCss(look, css, box, lines?.[index])}>
              {text}
            </span>
          </div>
        );
      })}
    </div>
  );
}

function buttonArea(look: WidgetLook): Box {
  const { w, h } = look.widget;
  const border = look.number('border_width');
  const offset = look.traits.bordersMoveButtons ? border : 0;
  const box = { x: offset, y: offset, w: w - 2 * border, h: h - 2 * border };
  return insetBox(box, look.pads());
}

/** LVGL centres a text by whole pixels. One that is too long runs out on both sides. */
function labelCss(
  look: WidgetLook,
  { borderLeftWidth, borderTopWidth }: CSSProperties,
  { w, h }: Box,
  { width, letterSpacing }: FittedLine = { width: 0, letterSpacing: 0 },
): CSSProperties {
  const { lineHeight } = look.font('items');
  return {
    position: 'absolute',
    left: Math.trunc((w - width) / 2) - toPixels(borderLeftWidth),
    top: Math.trunc((h - lineHeight) / 2) - toPixels(borderTopWidth),
    letterSpacing,
  };
}

function toPixels(length: CSSProperties['borderWidth']): number {
  return Number.parseFloat(String(length ?? 0)) || 0;
}
