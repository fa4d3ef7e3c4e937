import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { screenDir } from '../../../model/naming/screen-dir.ts';
import type { BuildContext } from '../build-context.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { coreFile } from '../templates/generated-files.ts';
import { emitWidgets } from '../widgets/emit-widget-tree.ts';
import { buildScreenContext } from './screen.ts';
import { buildScreenEventContext } from './screen_event.ts';

export const screenFiles: FileMaker = (build) =>
  build.created.screens.flatMap((_, index) => filesOfScreen(index, build));

/** The four files of a screen: what it looks like, and what it does. None without a screen. */
export function filesOfScreen(index: number, build: BuildContext): readonly GeneratedFile[] {
  const screen = build.created.screens[index];
  if (!screen) return [];
  const { name } = screen;
  const path = `generated/screens/${screenDir(name)}/${name}`;
  // The widgets that can't be made are told here.
  const designed = build.project.screens[index]?.widgets ?? [];
  const widgetInitCode = emitWidgets(designed, { ...build, loadedFonts: 'ttf_font' });
  const screenFonts = build.vectorFonts?.screenFonts.get(name) ?? [];
  const context = {
    ...buildScreenContext(screen, { ...build, loadedFonts: 'ui_get_ttf_font()' }),
    widgetInitCode,
    screenFonts,
    usesVectorFonts: screenFonts.length > 0 || widgetInitCode.includes('(ttf_font->'),
  };
  const eventContext = {
    ...buildScreenEventContext(screen, build),
    guard: `_${name.toUpperCase()}_EVENT_H`,
  };
  return [
    coreFile(`${path}.h`, 'screenH', { guard: headerGuard(name, build), prefix: name }, build),
    coreFile(`${path}.c`, 'screenC', context, build),
    coreFile(`${path}_event.h`, 'screenEventH', eventContext, build),
    coreFile(`${path}_event.c`, 'screenEventC', eventContext, build),
  ];
}

/**
 * The macro that guards a screen's header. Another one for the few whose header would be taken for
 * one that was read already.
 */
function headerGuard(name: string, { created }: BuildContext): string {
  const word = name.toUpperCase();
  const isTaken =
    headerNames.has(name.toLowerCase()) ||
    created.screens.some((other) => `${other.name}_event`.toUpperCase() === word);
  return isTaken ? `_UI_SCREEN_${word}_H` : `_${word}_H`;
}

/** Headers of C libraries and of every project that have such a guard. */
const headerNames = new Set(
  (
    'alloca assert complex ctype errno features fenv float inttypes limits locale malloc math ' +
    'memory process setjmp signal stdarg stdbool stddef stdint stdio stdlib string strings ' +
    'unistd wchar wctype theme ui_util'
  ).split(' '),
);
