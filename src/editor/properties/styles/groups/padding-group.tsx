/*
 * Shows the outer and inner paddings as two rows of numbers.
 */
import { useTexts } from '../../../i18n/texts.ts';
import { StyleNumbersRow } from '../style-numbers-row.tsx';

/**
 * GroupSummary reads the sides from here as one row, and shows a single number when all four are
 * equal.
 */
export const outerPads = { pad_top: 'T', pad_right: 'R', pad_bottom: 'B', pad_left: 'L' } as const;
/**
 * R is pad_row here but pad_right in outerPads.
 */
export const innerPads = { pad_row: 'R', pad_column: 'C' } as const;

export function PaddingGroup() {
  const t = useTexts();
  return (
    <>
      <StyleNumbersRow
        label={t('event.styleLabels.outerPadding')}
        numbers={outerPads}
        hasReset={false}
      />
      <StyleNumbersRow
        label={t('event.styleLabels.innerPadding')}
        numbers={innerPads}
        hasReset={false}
      />
    </>
  );
}
