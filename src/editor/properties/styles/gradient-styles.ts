import { gradientStyleKeys } from '../../../model/styles/style-groups.ts';
import type { ColorGradient } from '../../controls/colors/color-gradient.ts';
import { gradientToChanges, readGradient } from '../../controls/colors/gradient-values.ts';
import type { StylePatch } from './style-edits.ts';
import type { StyleView } from './style-view.ts';

/** The widget's own gradient: none is inherited. */
export function readGradientSettings(view: StyleView): Required<ColorGradient> {
  return readGradient((key) => view.own(key));
}

/** What a chosen gradient sets, and what it takes away. One that is off leaves nothing behind. */
export function gradientEdit(
  view: StyleView,
  gradient: ColorGradient | undefined,
): { readonly values: StylePatch; readonly without?: readonly string[] } {
  if (!gradient) return { values: {} };
  // Unless it says so itself, the widget would show a gradient that it inherits.
  const isPlain = gradient.dir === 'NONE' && view.inherited('bg_grad_dir') === 'NONE';
  return isPlain
    ? { values: {}, without: gradientStyleKeys }
    : { values: gradientToChanges(gradient) };
}
