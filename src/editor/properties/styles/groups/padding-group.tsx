import { useTexts } from '../../../i18n/texts.ts';
import { StyleNumber } from '../style-number.tsx';
import { StyleRow } from '../style-row.tsx';

const outerPads = ['pad_top', 'pad_right', 'pad_bottom', 'pad_left'];
const innerPads = ['pad_row', 'pad_column'];
export const allPads = [...outerPads, ...innerPads];

export function PaddingGroup() {
  const t = useTexts();
  return (
    <>
      <StyleRow
        label={t('event.styleLabels.outerPadding')}
        properties={outerPads}
        resets={[]}
        isStacked
      >
        <StyleNumber property="pad_top" letter="T" />
        <StyleNumber property="pad_right" letter="R" />
        <StyleNumber property="pad_bottom" letter="B" />
        <StyleNumber property="pad_left" letter="L" />
      </StyleRow>
      <StyleRow label={t('event.styleLabels.innerPadding')} properties={innerPads} resets={[]}>
        <StyleNumber property="pad_row" letter="R" />
        <StyleNumber property="pad_column" letter="C" />
      </StyleRow>
    </>
  );
}
