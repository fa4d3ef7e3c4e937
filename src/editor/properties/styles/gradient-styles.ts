import type { ColorGradient } from '../../controls/colors/color-gradient.ts';
import type { StylePatch } from './style-edits.ts';
import type { StyleView } from './style-view.ts';

/** What a gradient is stored as, beside the colour that it starts from. */
export const gradientKeys = [
  'bg_grad_dir',
  'bg_grad_color',
  'bg_main_stop',
  'bg_grad_stop',
  'bg_dither_mode',
] as const;

/** The widget's own gradient: none is inherited. */
export function readGradientSettings(view: StyleView): Required<ColorGradient> {
  const text = (key: string, otherwise: string) => {
    const value = view.own(key);
    return typeof value === 'string' ? value : otherwise;
  };
  const stop = (key: string, otherwise: number) => {
    const value = view.own(key);
    return typeof value === 'number' ? value : otherwise;
  };
  return {
    dir: text('bg_grad_dir', 'NONE') as ColorGradient['dir'],
    color: text('bg_grad_color', '#FFFFFF'),
    mainStop: stop('bg_main_stop', 0),
    gradStop: stop('bg_grad_stop', 255),
    dither: text('bg_dither_mode', 'NONE') as Required<ColorGradient>['dither'],
  };
}

/** What a chosen gradient sets, and what it takes away. One that is off leaves nothing behind. */
export function gradientEdit(
  view: StyleView,
  gradient: ColorGradient | undefined,
): { readonly values: StylePatch; readonly without?: readonly string[] } {
  // Unless it says so itself, the widget would show a gradient that it inherits.
  const isPlain = gradient?.dir === 'NONE' && view.inherited('bg_grad_dir') === 'NONE';
  return isPlain ? { values: {}, without: gradientKeys } : { values: gradientToChanges(gradient) };
}

export function gradientToChanges(gradient: ColorGradient | undefined): StylePatch {
  if (!gradient) return {};
  return {
    bg_grad_dir: gradient.dir,
    bg_grad_color: gradient.color,
    bg_main_stop: gradient.mainStop ?? 0,
    bg_grad_stop: gradient.gradStop ?? 255,
    bg_dither_mode: gradient.dither ?? 'NONE',
  };
}
