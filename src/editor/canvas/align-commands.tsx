import type { AlignMode } from '../../model/geometry/alignment.ts';
import { alignOps, isAlignPossible } from '../controls/align-ops.ts';
import type { Command } from '../controls/command.ts';
import { t } from '../i18n/texts.ts';

/** Aligning and distributing, as far as it takes no more than `count` widgets. */
export function alignCommands(count: number, align: (mode: AlignMode) => void): Command[] {
  return alignOps.map(({ mode, label, Icon }) => {
    const isPossible = isAlignPossible(mode, count);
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
