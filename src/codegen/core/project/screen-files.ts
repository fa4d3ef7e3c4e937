import { emitWidgets } from '../widgets/emit-widget-tree.ts';
import { coreFile } from '../templates/generated-files.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { screenDir } from './screen-dir.ts';
import { buildScreenContext } from './screen.ts';
import { buildScreenEventContext } from './screen_event.ts';

/** Four files a screen: what it looks like, and what it does. */
export const screenFiles: FileMaker = (build) =>
  build.created.screens.flatMap((screen, index) => {
    const { name } = screen;
    const path = `generated/screens/${screenDir(name)}/${name}`;
    const guard = `_${name.toUpperCase()}`;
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
    const eventContext = { ...buildScreenEventContext(screen, build), guard: `${guard}_EVENT_H` };
    return [
      coreFile(`${path}.h`, 'screenH', { guard: `${guard}_H`, prefix: name }, build),
      coreFile(`${path}.c`, 'screenC', context, build),
      coreFile(`${path}_event.h`, 'screenEventH', eventContext, build),
      coreFile(`${path}_event.c`, 'screenEventC', eventContext, build),
    ];
  });
