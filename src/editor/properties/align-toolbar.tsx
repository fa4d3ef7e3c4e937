import {
  AlignCenterHorizontal,
  AlignCenterVertical,
  AlignEndHorizontal,
  AlignEndVertical,
  AlignHorizontalDistributeCenter,
  AlignHorizontalSpaceAround,
  AlignHorizontalSpaceBetween,
  AlignStartHorizontal,
  AlignStartVertical,
  AlignVerticalDistributeCenter,
  AlignVerticalSpaceAround,
  AlignVerticalSpaceBetween,
  type LucideIcon,
} from 'lucide-react';
import { useState } from 'react';
import { type AlignAxis, type AlignMode, distributeModes } from '../../model/geometry/alignment.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { NumberInput } from '../controls/number-inputs.tsx';
import { PropertyRow } from '../controls/property-row.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

/** Aligns and distributes all that is selected. */
export function AlignToolbar() {
  const t = useTexts();
  const count = useDesign((state) => state.selectedIds.length);
  return (
    <>
      <div className="align-toolbar">
        {alignOps.map(({ mode, label, Icon }) => {
          const isPossible = count >= 3 || !distributeModes.includes(mode);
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
      </div>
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

const alignOps: readonly {
  readonly mode: AlignMode;
  readonly label: TextKey;
  readonly Icon: LucideIcon;
}[] = [
  { mode: 'left', label: 'properties.align.left', Icon: AlignStartVertical },
  { mode: 'h-center', label: 'properties.align.hCenter', Icon: AlignCenterVertical },
  { mode: 'right', label: 'properties.align.right', Icon: AlignEndVertical },
  { mode: 'top', label: 'properties.align.top', Icon: AlignStartHorizontal },
  { mode: 'v-center', label: 'properties.align.vCenter', Icon: AlignCenterHorizontal },
  { mode: 'bottom', label: 'properties.align.bottom', Icon: AlignEndHorizontal },
  {
    mode: 'distribute-h',
    label: 'properties.align.distributeH',
    Icon: AlignHorizontalDistributeCenter,
  },
  {
    mode: 'distribute-v',
    label: 'properties.align.distributeV',
    Icon: AlignVerticalDistributeCenter,
  },
  {
    mode: 'distribute-gap-h',
    label: 'properties.align.gapEqualH',
    Icon: AlignHorizontalSpaceAround,
  },
  { mode: 'distribute-gap-v', label: 'properties.align.gapEqualV', Icon: AlignVerticalSpaceAround },
];

const gapAxes: readonly {
  readonly axis: AlignAxis;
  readonly label: TextKey;
  readonly Icon: LucideIcon;
}[] = [
  { axis: 'h', label: 'properties.align.gapFixedH', Icon: AlignHorizontalSpaceBetween },
  { axis: 'v', label: 'properties.align.gapFixedV', Icon: AlignVerticalSpaceBetween },
];
