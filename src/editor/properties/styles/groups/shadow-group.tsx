/*
 * Edits the colour and the four numbers of a shadow, and tells by its width whether it is drawn.
 */
import { useTexts } from '../../../i18n/texts.ts';
import { StyleColorRow } from '../style-color-row.tsx';
import { useStyleEditing } from '../style-editing.ts';
import { StyleNumbersRow } from '../style-numbers-row.tsx';

export const shadowNumbers = {
  shadow_ofs_x: 'X',
  shadow_ofs_y: 'Y',
  shadow_spread: 'S',
  shadow_width: 'W',
} as const;

export function ShadowGroup() {
  const t = useTexts();
  const { view } = useStyleEditing();
  // At width 0 the offsets and the spread are faint and a hint appears. The width itself is never
  // faint, as raising it is what brings the shadow back.
  const isDrawn = view.number('shadow_width') > 0;
  return (
    <>
      <StyleColorRow color="shadow_color" opacity="shadow_opa" />
      <StyleNumbersRow
        label={t('event.styleLabels.offset')}
        numbers={shadowNumbers}
        faint={isDrawn ? [] : ['shadow_ofs_x', 'shadow_ofs_y', 'shadow_spread']}
      />
      {!isDrawn && <p className="row-note hint">{t('event.styleLabels.shadowWidthZeroHint')}</p>}
    </>
  );
}
