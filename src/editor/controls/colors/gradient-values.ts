import { gradientStyleKeys } from '../../../model/styles/style-groups.ts';
import type { ColorGradient } from './color-gradient.ts';

export type GradientValues = Partial<
  Record<(typeof gradientStyleKeys)[number], string | number | undefined>
>;

/** The gradient that these style values make, beside the colour that it starts from. */
export function readGradient(valueOf: (key: keyof GradientValues) => unknown) {
  const text = (key: keyof GradientValues, otherwise: string) => {
    const value = valueOf(key);
    return typeof value === 'string' ? value : otherwise;
  };
  const stop = (key: keyof GradientValues, otherwise: number) => {
    const value = valueOf(key);
    return typeof value === 'number' ? value : otherwise;
  };
  return {
    dir: text('bg_grad_dir', 'NONE'),
    color: text('bg_grad_color', '#FFFFFF'),
    mainStop: stop('bg_main_stop', 0),
    gradStop: stop('bg_grad_stop', 255),
    dither: text('bg_dither_mode', 'NONE'),
  } as Required<ColorGradient>;
}

export function gradientToChanges(gradient: ColorGradient) {
  return {
    bg_grad_dir: gradient.dir,
    bg_grad_color: gradient.color,
    bg_main_stop: gradient.mainStop ?? 0,
    bg_grad_stop: gradient.gradStop ?? 255,
    bg_dither_mode: gradient.dither ?? 'NONE',
  } satisfies GradientValues;
}
