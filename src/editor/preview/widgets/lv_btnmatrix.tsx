import { buttonRowsOrDefault } from '../../../model/widgets/button-rows.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { cellRows } from '../../../model/widgets/table-grid.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { ButtonMatrix } from './button-matrix.tsx';
import { themedText } from './derived-looks.ts';

export function ButtonMatrixPreview({ widget, look }: PreviewProps) {
  const map = cellRows(widget.btnMatrixMap, propsOf(widget, 'lv_btnmatrix').map);
  const rows = buttonRowsOrDefault(look.rowTexts('btnMatrixMap', map));
  const css = look.partCss('items', { base: themedText });
  return (
    <PreviewBox look={look}>
      <ButtonMatrix look={look} rows={rows.map((row) => row.map((text) => ({ text, css })))} />
    </PreviewBox>
  );
}
