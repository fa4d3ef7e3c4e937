import {
  AlignCenterHorizontal,
  AlignCenterVertical,
  AlignEndHorizontal,
  AlignEndVertical,
  AlignHorizontalDistributeCenter,
  AlignHorizontalSpaceAround,
  AlignStartHorizontal,
  AlignStartVertical,
  AlignVerticalDistributeCenter,
  AlignVerticalSpaceAround,
  type LucideIcon,
} from 'lucide-react';
import { type AlignMode, distributeModes } from '../../model/geometry/alignment.ts';
import type { Command } from '../controls/command.ts';
import { t, type TextKey } from '../i18n/texts.ts';

/** Aligning and distributing, as far as it takes no more than `count` widgets. */
export function alignCommands(count: number, align: (mode: AlignMode) => void): Command[] {
  return menuAlignOps.map(({ mode, label, Icon }) => {
    const isPossible = count >= 3 || !distributeModes.includes(mode);
    return {
      id: `canvas.align.${mode}`,
      label,
      icon: <Icon size={16} />,
      when: () => isPossible,
      tooltip: isPossible ? undefined : t('properties.align.needThree'),
      run: () => align(mode),
    };
  });
}

const menuAlignOps: readonly {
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
