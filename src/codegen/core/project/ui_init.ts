/*
 * Builds the context shared by the header and source of ui_init, which include all screens and
 * start the user interface. The generation strategy decides which screens are made at the start,
 * and the target supplies the calls to begin with.
 */
import { screenDir } from '../../../model/naming/screen-dir.ts';
import type { BuildContext } from '../build-context.ts';
import { vectorFontInit } from '../fonts/vector/vector-font-code.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { coreFile } from '../templates/generated-files.ts';

/** What firmware calls: the start, and screens and languages by name. */
export const uiInitFiles: FileMaker = (build) => {
  const context = buildUiInitContext(build);
  return [
    coreFile('generated/ui_init.h', 'uiInitH', { guard: 'UI_INIT_H', ...context }, build),
    coreFile('generated/ui_init.c', 'uiInitC', context, build),
  ];
};

function buildUiInitContext(build: BuildContext) {
  const { project, images, target } = build;
  const { screens, settings, timers = [] } = project;
  const screenNames = screens.map(({ name }) => name);
  // With screens A, B and C, the default strategy puts only A in initialScreenNames and sets
  // deferScreens. Any other strategy lists all three. A single screen is never deferred.
  const isOnDemand = (settings?.generationStrategy ?? 'resource') === 'resource';
  // Compressed images need a decoder only where the target doesn't unpack them.
  const hasImageDecoder = images.usedCompression && !target.traits.unpacksImages;
  const fontInit = vectorFontInit(build);
  return {
    screenIncludes: screenNames.map((name) => `./screens/${screenDir(name)}/${name}.h`),
    screenNames,
    firstScreenName: screenNames[0],
    initialScreenNames: isOnDemand ? screenNames.slice(0, 1) : screenNames,
    deferScreens: isOnDemand && screenNames.length > 1,
    hasImageDecoder,
    vectorFontInit: fontInit,
    startCalls: target.startCalls({ hasImageDecoder, hasVectorFonts: fontInit !== undefined }),
    hasGlobalTimers: timers.length > 0,
  };
}
