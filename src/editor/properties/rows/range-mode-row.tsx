/*
 * Offers the three fill modes of a slider or bar and, for a range, the row of the value where it
 * begins. `EnumRow` writes the choice to the design store, and the second row follows from reading
 * `mode` back.
 */
import type { PropKey } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { useTexts } from '../../i18n/texts.ts';
import { EnumRow } from './enum-row.tsx';
import { CatalogueProp } from './prop-row.tsx';
import { propValue } from './prop-values.ts';

export interface RangeModeRowProps {
  readonly widget: WidgetNode;
  readonly label: string;
  /** Where a range begins. Only ranges use it. */
  readonly startKey: PropKey;
}

/** From where a slider or bar is filled. */
export function RangeModeRow({ widget, label, startKey }: RangeModeRowProps) {
  const t = useTexts();
  // Leaving RANGE only hides the start value; nothing here deletes it.
  return (
    <>
      <EnumRow
        widget={widget}
        propertyKey="mode"
        label={label}
        options={{
          NORMAL: t('properties.rangeModes.NORMAL'),
          SYMMETRICAL: t('properties.rangeModes.SYMMETRICAL'),
          RANGE: t('properties.rangeModes.RANGE'),
        }}
      />
      {propValue(widget, 'mode') === 'RANGE' && (
        <CatalogueProp widget={widget} propertyKey={startKey} />
      )}
    </>
  );
}
