import type { ComponentDef } from '../../../model/components/component-def.ts';
import { componentStructType, componentSymbol } from '../../../model/components/component-names.ts';
import { componentRootStyleChanges } from '../../../model/components/instance-root.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { bodyText } from '../c/c-lines.ts';
import { zoomCallbackFor } from '../events/animations.ts';
import { treeCallFunctionDeclarations } from '../events/call-functions.ts';
import { registerCallbacks } from '../events/callback-chains.ts';
import { buildEventCallbacks } from '../events/event-callbacks.ts';
import { emitKeyboardBindings } from '../events/keyboard-bindings.ts';
import { usesLanguageFonts } from '../languages/language-font.ts';
import { emitLanguageUpdate } from '../languages/language-update.ts';
import type { FileMaker } from '../lvgl-target.ts';
import { emitStyleChanges } from '../styles/emit-style-changes.ts';
import { coreFile } from '../templates/generated-files.ts';
import { emitWidgets } from '../widgets/emit-widget-tree.ts';
import { emitDropdownListStyleCallbacks } from '../widgets/lv_dropdown.ts';
import { toPixels } from '../widgets/whole-numbers.ts';
import { widgetCallbacks } from '../widgets/widget-callbacks.ts';

/** A pair of files for each component. */
export const componentFiles: FileMaker = (build) =>
  (build.created.components ?? []).flatMap((component, index) => {
    const symbol = componentSymbol(component);
    const path = `generated/components/${symbol}`;
    const names = { symbol, structType: componentStructType(component) };
    // The widgets that can't be made are told here.
    const designed = build.project.components?.[index]?.widgets ?? [];
    const widgetCode = emitWidgets(designed, { ...build, isComponent: true });
    const context = { ...names, ...buildComponentContext(component, build), widgetCode };
    const guard = `_${symbol.toUpperCase()}_H`;
    return [
      coreFile(`${path}.h`, 'componentH', { ...names, guard }, build),
      coreFile(`${path}.c`, 'componentC', context, build),
    ];
  });

function buildComponentContext(component: ComponentDef, build: BuildContext) {
  const { w, h, widgets } = component;
  const { traits } = build.target;
  const symbol = componentSymbol(component);
  const all = [...walkWidgets(widgets)];
  const callbacks = buildEventCallbacks(symbol, widgets, build);
  const listStyleCallbacks = emitDropdownListStyleCallbacks(widgets, build);
  const { lines, imageDeclares } = emitLanguageUpdate(widgets, build);
  return {
    fileName: symbol,
    w: toPixels(w, build),
    h: toPixels(h, build),
    rootStyleCode: bodyText(
      emitStyleChanges(componentRootStyleChanges(component), 'scr->obj', build),
    ),
    postBindingsCode: bodyText(emitKeyboardBindings(widgets, build)),
    callbacks: callbacks.map((callback) => ({ ...callback, bodyText: bodyText(callback.body) })),
    ...registerCallbacks(symbol, callbacks, build),
    functionPrototypes: treeCallFunctionDeclarations(component, build),
    needsZoomAnimCb: zoomCallbackFor(callbacks, build) !== '',
    ...widgetCallbacks(all, build),
    hasDeprecatedWidgets: all.some(({ type }) => traits.deprecatedWidgets.includes(type)),
    dropdownListStyleCallbacks: listStyleCallbacks.join('\n\n'),
    needsTypographyHeader: usesLanguageFonts([...lines, ...listStyleCallbacks]),
    languageUpdates: lines,
    imageDeclares,
  };
}
