/*
 * Draws a button matrix from the rows the widget shows, or from default ones. All buttons share
 * one style, so it is computed once and attached to each text for `ButtonMatrix`.
 */
import { buttonRowsOrDefault } from '../../../model/widgets/button-rows.ts';
import { shownButtonRows } from '../../../model/widgets/shown-entries.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { ButtonMatrix } from './button-matrix.tsx';
import { themedText } from './derived-looks.ts';

export function ButtonMatrixPreview({ widget, look }: PreviewProps) {
  const rows = buttonRowsOrDefault(shownButtonRows(widget));
  const css = look.partCss('items', { base: themedText });
  return (
    <PreviewBox look={look}>
      <ButtonMatrix look={look} rows={rows.map((row) => row.map((text) => ({ text, css })))} />
    </PreviewBox>
  );
}
