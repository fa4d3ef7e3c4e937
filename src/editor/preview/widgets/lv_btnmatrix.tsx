import { buttonRowsOrDefault } from '../../../model/widgets/button-rows.ts';
import { parseTableCells } from '../../../model/widgets/table-grid.ts';
import { PreviewBox } from '../preview-box.tsx';
import type { PreviewProps } from '../widget-look.ts';
import { textProp } from '../widget-props.ts';
import { ButtonMatrix } from './button-matrix.tsx';
import { themedText } from './derived-looks.ts';

export function ButtonMatrixPreview({ widget, look }: PreviewProps) {
  const { btnMatrixMap = [] } = widget;
  const map = btnMatrixMap.length > 0 ? btnMatrixMap : parseTableCells(textProp(widget, 'map'));
  const rows = buttonRowsOrDefault(look.rowTexts('btnMatrixMap', map));
  const css = look.partCss('items', { base: themedText });
  return (
    <PreviewBox look={look}>
      <ButtonMatrix look={look} rows={rows.map((row) => row.map((text) => ({ text, css })))} />
    </PreviewBox>
  );
}
