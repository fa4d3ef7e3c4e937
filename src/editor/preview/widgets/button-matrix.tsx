import type { CSSProperties } from 'react';
import type { Box } from '../../../model/geometry/box.ts';
import { insetBox } from '../../../model/geometry/insets.ts';
import { shownText } from '../../../model/texts/right-to-left.ts';
import { textLines } from '../../../model/texts/text-lines.ts';
import { contentBox, drawnMargin, middleOf } from '../padded-boxes.ts';
import { noPadding } from '../styles/side-css.ts';
import type { WidgetLook } from '../widget-look.ts';
import { layoutButtons } from './button-matrix-layout.ts';
import { fitLine, type FittedLine } from './fit-line.ts';
import { letterMeasures } from './letter-measures.ts';
import { StraightCut } from './straight-cut.tsx';
import { useMeasured } from './use-measured.ts';
import '../text-line.css';

export interface MatrixButton {
  readonly text: string;
  readonly css: CSSProperties;
  /** The width as a share of the row's; 1 when absent. */
  readonly units?: number;
}

interface ButtonMatrixProps {
  /** The look of the matrix itself, which may be an object inside a widget. */
  readonly look: WidgetLook;
  readonly rows: readonly (readonly MatrixButton[])[];
  /** Each button is an object of its own, beyond which no text is seen. */
  readonly hasObjects?: boolean;
}

/**
 * The buttons of an lv_btnmatrix. Keyboards, calendars and tabs are made of them as well. Their
 * shadows and texts end where the matrix does.
 */
export function ButtonMatrix({ look, rows, hasObjects = false }: ButtonMatrixProps) {
  const units = rows.map((row) => row.map((button) => button.units ?? 1));
  const gaps = { row: look.number('pad_row'), column: look.number('pad_column') };
  const boxes = layoutButtons(units, buttonArea(look), gaps).flat();
  const buttons = rows.flat();
  // LVGL breaks a text where it would be wider than all buttons together.
  const room = hasObjects ? Infinity : look.widget.w;
  const { ref, measured: texts } = useMeasured((element) => {
    const measures = letterMeasures(element);
    return buttons.map(({ text }) =>
      textLines(shownText(text), room, measures).map((line) => ({
        text: line,
        ...fitLine(line, measures),
      })),
    );
  });
  const middle = hasObjects ? middleOf : middleOfButton;
  const cutCss: CSSProperties = hasObjects ? { overflow: 'hidden' } : {};
  return (
    <StraightCut look={look} margin={drawnMargin(look)}>
      <div ref={ref} style={look.fontCss('items')}>
        {boxes.map((box, index) => {
          const { text = '', css = {} } = buttons[index] ?? {};
          const direction = look.directionOf(text);
          const lines = texts?.[index] ?? [{ text, width: 0, letterSpacing: 0 }];
          return (
            <div key={index} style={{ ...css, ...noPadding, ...look.placed(box), ...cutCss }}>
              <div style={labelCss(look, css, box, lines, middle)}>
                {lines.map(({ text: line, letterSpacing }, at) => (
                  <div key={at} className="text-line" style={{ direction, letterSpacing }}>
                    {line}
                  </div>
                ))}
              </div>
            </div>
          );
        })}
      </div>
    </StraightCut>
  );
}

function buttonArea(look: WidgetLook): Box {
  if (look.traits.bordersMoveButtons) return contentBox(look);
  const { w, h } = look.widget;
  const borders = 2 * look.number('border_width');
  return insetBox({ x: 0, y: 0, w: w - borders, h: h - borders }, look.pads());
}

/** LVGL centres a text by whole pixels. One that is too long runs out on both sides. */
function labelCss(
  look: WidgetLook,
  { borderLeftWidth, borderTopWidth }: CSSProperties,
  { w, h }: Box,
  lines: readonly FittedLine[],
  middle: typeof middleOfButton,
): CSSProperties {
  const lineSpace = look.number('text_line_space', 'items');
  const height = lines.length * (look.font('items').lineHeight + lineSpace) - lineSpace;
  const width = Math.max(0, ...lines.map((line) => line.width));
  return {
    position: 'absolute',
    left: middle(w, width) - toPixels(borderLeftWidth),
    top: middle(h, height) - toPixels(borderTopWidth),
  };
}

function middleOfButton(room: number, length: number): number {
  return Math.trunc((room - length) / 2);
}

function toPixels(length: CSSProperties['borderWidth']): number {
  return Number.parseFloat(String(length ?? 0)) || 0;
}
