/*
 * Edits the colour, width, corner radius and sides of a border through the shared style editing
 * context.
 */
import { FlagMultiSelect } from '../../../controls/flag-multi-select.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { StyleColorRow } from '../style-color-row.tsx';
import { useStyleEditing } from '../style-editing.ts';
import { StyleNumbersRow } from '../style-numbers-row.tsx';
import { StyleRow, StyleSource } from '../style-row.tsx';

/**
 * The folded group reads this record too, so its order and letters appear in both places.
 */
export const borderNumbers = { border_width: 'W', radius: 'R' } as const;

/**
 * NONE isn't offered as a side; it is what an empty choice is stored as.
 */
const sides = ['FULL', 'TOP', 'BOTTOM', 'LEFT', 'RIGHT'] as const;

export function BorderGroup() {
  const t = useTexts();
  const { view, write } = useStyleEditing();
  const sideLabel = t('event.styleLabels.borderSide');
  // Several sides are kept in one text with a bar between them, such as TOP|LEFT. An unset style
  // is shown as FULL. When the last side is taken away the text is empty, and NONE is written
  // instead.
  return (
    <>
      <StyleColorRow color="border_color" opacity="border_opa" />
      <StyleNumbersRow label={t('event.styleLabels.shape')} numbers={borderNumbers} />
      <StyleRow label={sideLabel} properties={['border_side']}>
        <StyleSource property="border_side">
          <FlagMultiSelect
            label={sideLabel}
            options={sides}
            optionLabel={(side) => t(`event.borderSideOptions.${side}`)}
            value={String(view.value('border_side') ?? 'FULL')}
            separator="|"
            onChange={(chosen) => write({ border_side: chosen || 'NONE' })}
          />
        </StyleSource>
      </StyleRow>
    </>
  );
}
