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
import type { TextKey } from '../i18n/texts.ts';

export interface AlignOp {
  readonly mode: AlignMode;
  readonly label: TextKey;
  readonly Icon: LucideIcon;
}

/** Distributing moves what lies between two others. */
export function isAlignPossible(mode: AlignMode, widgetCount: number): boolean {
  return widgetCount >= 3 || !distributeModes.includes(mode);
}

/** In the order in which menus and toolbars show them. */
export const alignOps: readonly AlignOp[] = [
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
