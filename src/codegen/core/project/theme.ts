import type { FileMaker } from '../lvgl-target.ts';
import { textFile } from '../templates/generated-files.ts';
import themeC from './theme.c.hbs?raw';
import themeH from './theme.h.hbs?raw';
import themeRegistryH from './theme_registry.h.hbs?raw';

/** Declarations for a light and a dark look, which the user writes. */
export const themeFiles =
  (extensionPoints: string): FileMaker =>
  () => [
    textFile('generated/theme/theme.h', themeH),
    textFile('generated/theme/theme.c', themeC),
    textFile('generated/theme/theme_registry.h', themeRegistryH, { extensionPoints }),
  ];
