import { useTexts } from '../../../i18n/texts.ts';
import { StyleColorRow } from '../style-color-row.tsx';
import { useStyleEditing } from '../style-editing.ts';
import { StyleNumber } from '../style-number.tsx';
import { StyleRow } from '../style-row.tsx';

export function ShadowGroup() {
  const t = useTexts();
  const { view } = useStyleEditing();
  const isDrawn = view.number('shadow_width') > 0;
  return (
    <>
      <StyleColorRow color="shadow_color" opacity="shadow_opa" />
      <StyleRow
        label={t('event.styleLabels.offset')}
        properties={['shadow_ofs_x', 'shadow_ofs_y', 'shadow_spread', 'shadow_width']}
        isStacked
      >
        <StyleNumber property="shadow_ofs_x" letter="X" isFaint={!isDrawn} />
        <StyleNumber property="shadow_ofs_y" letter="Y" isFaint={!isDrawn} />
        <StyleNumber property="shadow_spread" letter="S" isFaint={!isDrawn} />
        <StyleNumber property="shadow_width" letter="W" />
      </StyleRow>
      {!isDrawn && <p className="row-note hint">{t('event.styleLabels.shadowWidthZeroHint')}</p>}
    </>
  );
}
