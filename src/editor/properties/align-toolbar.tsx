import {
  AlignHorizontalSpaceBetween,
  AlignVerticalSpaceBetween,
  type LucideIcon,
} from 'lucide-react';
import { useState } from 'react';
import type { AlignAxis } from '../../model/geometry/alignment.ts';
import { alignOps, isAlignPossible } from '../controls/align-ops.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { NumberInput } from '../controls/number-inputs.tsx';
import { PropertyRow } from '../controls/property-row.tsx';
import { Toolbar } from '../controls/toolbar.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

/** Aligns and distributes all that is selected. */
export function AlignToolbar() {
  const t = useTexts();
  const count = useDesign((state) => state.selectedIds.length);
  return (
    <>
      <Toolbar className="align-toolbar">
        {alignOps.map(({ mode, label, Icon }) => {
          const isPossible = isAlignPossible(mode, count);
          return (
            <IconButton
              key={mode}
              label={t(isPossible ? label : 'properties.align.needThree')}
              className="small"
              disabled={!isPossible}
              onClick={() => design.alignSelectedWidgets(mode)}
            >
              <Icon size={14} />
            </IconButton>
          );
        })}
      </Toolbar>
      <FixedGap isPossible={count >= 2} />
    </>
  );
}

/** Once widgets are arranged with a gap, a change of the gap moves them again. */
function FixedGap({ isPossible }: { readonly isPossible: boolean }) {
  const t = useTexts();
  const selection = useDesign((state) => state.selectedIds.join());
  const [gap, setGap] = useState(10);
  const [arranged, setArranged] = useState<{ axis: AlignAxis; selection: string }>();
  const arrangedAxis = arranged?.selection === selection ? arranged.axis : undefined;
  const arrange = (axis: AlignAxis, pixels: number) =>
    design.distributeSelectedWithGap(axis, pixels, {
      mergeKey: `align-gap:${selection}:${axis}`,
    });
  const tooltip = isPossible ? undefined : t('properties.align.needTwo');
  return (
    <PropertyRow label={t('properties.align.gap')}>
      <NumberInput
        value={gap}
        min={0}
        disabled={!isPossible}
        title={tooltip}
        onChange={(pixels) => {
          setGap(pixels);
          if (arrangedAxis && isPossible) arrange(arrangedAxis, pixels);
        }}
      />
      <span className="muted" aria-disabled={!isPossible}>
        px
      </span>
      {gapAxes.map(({ axis, label, Icon }) => (
        <IconButton
          key={axis}
          label={tooltip ?? t(label)}
          className="small"
          disabled={!isPossible}
          aria-pressed={axis === arrangedAxis}
          onClick={() => {
            setArranged({ axis, selection });
            arrange(axis, gap);
          }}
        >
          <Icon size={14} />
        </IconButton>
      ))}
    </PropertyRow>
  );
}

const gapAxes: readonly {
  readonly axis: AlignAxis;
  readonly label: TextKey;
  readonly Icon: LucideIcon;
}[] = [
  { axis: 'h', label: 'properties.align.gapFixedH', Icon: AlignHorizontalSpaceBetween },
  { axis: 'v', label: 'properties.align.gapFixedV', Icon: AlignVerticalSpaceBetween },
];
