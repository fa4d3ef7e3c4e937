import { Fragment, type ReactNode } from 'react';
import type { Box } from '../../../model/geometry/box.ts';
import { NumberInput } from '../../controls/number-inputs.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { useTexts } from '../../i18n/texts.ts';

export interface GeometryRowsProps {
  readonly box: Box;
  /** Without it nothing can be changed. */
  readonly onChange?: (side: keyof Box, pixels: number) => void;
  /** For a box that is fitted to its surroundings: the digits on the way would be fitted as well. */
  readonly deferTyping?: boolean;
  /** Why single numbers can't be changed. */
  readonly fixed?: Partial<Record<keyof Box, string>>;
  readonly beside?: (side: keyof Box) => ReactNode;
}

export function GeometryRows({
  box,
  onChange,
  deferTyping,
  fixed = {},
  beside,
}: GeometryRowsProps) {
  const t = useTexts();
  const numberOf = (side: keyof Box) => (
    <Fragment key={side}>
      <NumberInput
        letter={side.toUpperCase()}
        value={box[side]}
        onChange={(pixels) => onChange?.(side, pixels)}
        deferTyping={deferTyping}
        disabled={!onChange || fixed[side] !== undefined}
        title={fixed[side]}
      />
      {beside?.(side)}
    </Fragment>
  );
  return (
    <>
      <PropertyRow label={t('properties.position')}>
        {(['x', 'y'] as const).map(numberOf)}
      </PropertyRow>
      <PropertyRow label={t('properties.size')}>{(['w', 'h'] as const).map(numberOf)}</PropertyRow>
    </>
  );
}
