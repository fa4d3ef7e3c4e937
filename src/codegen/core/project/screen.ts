/*
 * Turns one screen of the project into the values that the template of its .c file fills in.
 * buildScreenContext walks the widgets once for facts about the whole tree, such as message boxes,
 * and asks the emitters for finished code lines. The small functions below it settle the scrollbar
 * mode, the component headers and the background. Defaults are applied here, so a screen that
 * leaves its optional settings out still gets a full context.
 */
import { findComponentById } from '../../../model/components/component-def.ts';
import { listComponentInstances } from '../../../model/components/component-instances.ts';
import { componentSymbol } from '../../../model/components/component-names.ts';
import { screenEventCodes } from '../../../model/object-ids/event-codes.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { usesRightToLeft } from '../../../model/texts/right-to-left.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import { scrollbarModeProp } from '../../../model/widgets/shared-props.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { bodyText } from '../c/c-lines.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';
import { objectFlags } from '../c/object-flags.ts';
import { withOverriddenWidgets } from '../components/overridden-widgets.ts';
import { animatesZoom } from '../events/animations.ts';
import { emitKeyboardBindings } from '../events/keyboard-bindings.ts';
import { shownTrees } from '../fonts/shown-trees.ts';
import { usesLanguageFonts } from '../languages/language-font.ts';
import { emitLanguageUpdate } from '../languages/language-update.ts';
import { styleConstant } from '../styles/format-style-value.ts';
import { emitDropdownListStyleCallbacks } from '../widgets/lv_dropdown.ts';
import { widgetCallbacks } from '../widgets/widget-callbacks.ts';
import { designActions } from './design-contents.ts';

/** What <screen>.c is made of, beside the code of its widgets. */
export function buildScreenContext(screen: Screen, build: BuildContext) {
  const { name, widgets, events, flags = [], timers = [], scrollbarMode } = screen;
  const { flags: flagCode, messageBox, traits } = build.target;
  // Flattened, so that a message box nested inside other widgets counts too.
  const all = [...walkWidgets(widgets)];
  const messageBoxes = all.filter(({ type }) => type === 'lv_msgbox');
  const hasMsgboxCloseButtons = messageBoxes.some(
    (widget) => propsOf(widget, 'lv_msgbox').close_btn,
  );
  // The list styles and the check for deprecated widgets look at this tree. Message boxes,
  // language updates and key bindings are read from the plain one.
  const overridden = withOverriddenWidgets(widgets, build);
  const listStyleCallbacks = emitDropdownListStyleCallbacks(overridden, build);
  // The lines are used twice: as the code of the update, and together with the dropdown callbacks
  // to find out whether the typography header has to be included.
  const { lines, imageDeclares } = emitLanguageUpdate(widgets, build);
  // A close button always brings the hide callback along. Without one, the callback is made only
  // if there is a message box and the target demands it in every case.
  return {
    prefix: name,
    structType: `${name}_t`,
    needsTypographyHeader: usesLanguageFonts([...lines, ...listStyleCallbacks]),
    componentIncludes: componentIncludes(screen, build),
    hasTimers: timers.length > 0,
    hasSelfDeletableWidgets: messageBoxes.length > 0,
    hasMsgboxCloseButtons,
    hasMsgboxHideCallback:
      hasMsgboxCloseButtons || (messageBoxes.length > 0 && messageBox.alwaysHasHideCallback),
    hasDeprecatedWidgets: [...walkWidgets(overridden)].some(({ type }) =>
      traits.deprecatedWidgets.includes(type),
    ),
    hasShrunkWidgets: traits.dividesByZoom && hasShrunkWidgets(screen, build),
    ...widgetCallbacks(all, build),
    dropdownListStyleCallbacks: listStyleCallbacks.join('\n\n'),
    appScreenCodes: screenEventCodes(events),
    scrollbarMode: build.target.lv(`LV_SCROLLBAR_MODE_${knownScrollbarMode(scrollbarMode)}`),
    ...backgroundFields(screen, build),
    hasRightToLeft: usesRightToLeft(build.project),
    flagLines: objectFlags(flags, build).flatMap((flag) => flagCode.set('scr->obj', [flag], true)),
    postBindingsCode: bodyText(emitKeyboardBindings(widgets, build)),
    languageUpdates: lines,
    imageDeclares,
  };
}

/** Whether something on the screen may be zoomed below 100 %, from the start or by any action. */
function hasShrunkWidgets({ name }: Screen, { created }: BuildContext): boolean {
  // Looked up by name. A screen that isn't among the shown trees counts as having no widgets,
  // which leaves only the actions to decide.
  const shown = shownTrees(created).find(({ screenName }) => screenName === name);
  // These come from the whole design and not just from this screen, so one action that zooms makes
  // the answer true for every screen.
  const actions = designActions(created);
  // Widgets and actions go through the same check, and those without styleChanges add nothing. A
  // transform_zoom of 200 counts as shrunk, 256 does not, and a value that isn't a number never
  // does, as comparing NaN gives false.
  return (
    // Some easings go beyond both ends.
    actions.some(animatesZoom) ||
    [...walkWidgets(shown?.widgets ?? []), ...actions]
      .flatMap((owner) => ('styleChanges' in owner ? (owner.styleChanges ?? []) : []))
      .some(({ property, value }) => property === 'transform_zoom' && Number(value) < noZoom)
  );
}

/**
 * LVGL counts zoom in steps of 1/256: 256 is the natural size and 128 is half of it.
 */
const noZoom = 256;

/**
 * The result becomes part of a C constant's name, so a missing or unknown mode is replaced by the
 * default instead of being passed on.
 */
function knownScrollbarMode(mode: Screen['scrollbarMode']) {
  const { options, defaultValue } = scrollbarModeProp;
  return options.find((option) => option === mode) ?? defaultValue;
}

function componentIncludes({ widgets }: Screen, { project }: BuildContext): string[] {
  // An instance whose component can't be found gets no include.
  const symbols = listComponentInstances(widgets).flatMap(({ componentId }) => {
    const component = findComponentById(project.components, componentId);
    return component ? [componentSymbol(component)] : [];
  });
  // Several instances may share a component, so duplicates are dropped. Sorting keeps the includes
  // in the same order when widgets are moved around.
  return [...new Set(symbols)].sort().map((symbol) => `../../components/${symbol}.h`);
}

/**
 * An unset background is opaque white without a gradient: the colour is #FFFFFF, the opacity 255
 * and the direction NONE, which leaves bgGradDir undefined. The dither mode is looked up only if
 * the target has such a style property.
 */
function backgroundFields(screen: Screen, build: BuildContext) {
  const { backgroundGradDir: gradDir = 'NONE', backgroundGradDither: gradDither = 'NONE' } = screen;
  return {
    bgColor: toCHexColor(screen.background ?? '#FFFFFF'),
    bgOpa: toByte(screen.backgroundOpacity ?? 255),
    bgGradDir: gradDir === 'NONE' ? undefined : styleConstant('bg_grad_dir', gradDir, build),
    bgGradColor: toCHexColor(screen.backgroundGradColor ?? '#FFFFFF'),
    bgGradMainStop: toByte(screen.backgroundGradMainStop ?? 0),
    bgGradStop: toByte(screen.backgroundGradStop ?? 255),
    bgGradDither:
      build.target.styleProp('bg_dither_mode') &&
      (styleConstant('bg_dither_mode', gradDither, build) ?? 'LV_DITHER_NONE'),
    bgImageSrc: backgroundImageName(screen, build),
    bgImageOpa: toByte(screen.backgroundImageOpacity ?? 255),
    bgImageRecolor: toCHexColor(screen.backgroundImageRecolor ?? '#FFFFFF'),
    bgImageRecolorOpa: toByte(screen.backgroundImageRecolorOpacity ?? 0),
    bgImageTiled: screen.backgroundImageFillMode === 'TILE',
  };
}

function backgroundImageName(screen: Screen, { images }: BuildContext): string | undefined {
  const { backgroundImage = '', backgroundImageFillMode: fillMode = 'STRETCH' } = screen;
  // Stretched images have names of their own, and STRETCH also holds when no mode is set. Every
  // other mode, TILE included, uses the general names. A path without an entry gives undefined.
  const names =
    fillMode === 'STRETCH' ? images.screenBackgroundImageNameByPath : images.imageNameByPath;
  return names.get(backgroundImage.trim());
}
