/*
 * Keeps the macro list of a project: users add, rename, fill and remove their own, while those of
 * fonts and images are worked out from the resources. New lists pass through withMacros, which
 * leaves the state alone when nothing differs. Renaming has a second part, since fonts, image
 * settings and the macros of image sizes refer to a macro by its name. The sync functions depend
 * on the image settings, which may not be loaded yet.
 */
import { type Change, changeFields, each, eachValue } from '../../../base/change-fields.ts';
import type { MacroDef } from '../../../model/macros/macro-def.ts';
import { isSystemMacro, macrosEqual } from '../../../model/macros/macro-lookup.ts';
import { variantMacroName } from '../../../model/macros/resource-macro-names.ts';
import { syncResourceMacros } from '../../../model/macros/resource-macros.ts';
import { mergeVariantMacros, type VariantMacro } from '../../../model/macros/variant-macros.ts';
import { numberedName } from '../../../model/naming/free-name.ts';
import type {
  ImageSettings,
  ImageVariantStorage,
} from '../../../model/resources/image-settings.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import type { Answered } from '../action.ts';
import type { DesignState } from '../design-state.ts';
import { missingVariantMacros } from '../missing-variant-macros.ts';
import { absentWhenEmpty, editProject } from '../project-edits.ts';
import { rewriteEverywhere } from '../rewriting.ts';

/** Answers the new name; nothing without a project. */
export function addUserMacro(state: DesignState): Answered<string | undefined> {
  if (!state.kzProject) return { state, answer: undefined };
  const { macros = [] } = state.kzProject;
  // With USER_MACRO_1 and USER_MACRO_3 in the list the answer is USER_MACRO_2.
  const name = nextUserMacroName(macros);
  return {
    state: withMacros(state, [...macros, { name, value: '', kind: 'user' }]),
    answer: name,
  };
}

/** System macros keep the names that generated code knows them by. */
export function updateMacro(
  state: DesignState,
  index: number,
  { name, value }: Partial<Pick<MacroDef, 'name' | 'value'>>,
): DesignState {
  const { macros = [] } = state.kzProject ?? {};
  const macro = macros[index];
  // Covers an index outside the list and a state without a project, where the list is empty.
  if (!macro) return state;
  // Only a field that is left out keeps its old content; an empty value is taken over and clears
  // the macro.
  const updated = {
    ...macro,
    name: isSystemMacro(macro) ? macro.name : (name ?? macro.name),
    value: value ?? macro.value,
  };
  const edited = withMacros(state, macros.with(index, updated));
  // The uses are renamed on top of the edited state, in which the macro itself already has its new
  // name.
  return updated.name === macro.name ? edited : renameMacroUses(edited, macro.name, updated.name);
}

/** System macros go with their resource. */
export function removeMacro(state: DesignState, index: number): DesignState {
  const { macros = [] } = state.kzProject ?? {};
  const macro = macros[index];
  // An index outside the list changes nothing either.
  return macro && !isSystemMacro(macro) ? withMacros(state, macros.toSpliced(index, 1)) : state;
}

/** Brings the system macros in step with the fonts and images that lie at an address. */
export function syncMacros(state: DesignState): DesignState {
  const { kzProject, imageSettingsLoaded, imageSettingsMap } = state;
  const { macros = [], typographies = [], assets } = kzProject ?? {};
  // Undefined says that the settings are not known yet; an empty map would say that no image has
  // any.
  const imageSettings = imageSettingsLoaded ? imageSettingsMap : undefined;
  return withMacros(state, syncResourceMacros(macros, typographies, imageSettings, assets?.images));
}

/** Takes over the macros that a code generation has needed. */
export function applyImageVariantMacros(
  state: DesignState,
  variants: readonly VariantMacro[],
): DesignState {
  return withMacros(state, mergeVariantMacros(state.kzProject?.macros ?? [], variants));
}

/** Offers a macro for each size of an image at an address. Values that were typed in stay. */
export function syncImageVariantMacros(state: DesignState): DesignState {
  const { kzProject, imageSettingsLoaded, imageSettingsMap } = state;
  // Before the settings are loaded it can't be known which images lie at an address, so the macros
  // are left as they are.
  if (!kzProject || !imageSettingsLoaded) return state;
  // The macros for the sizes in use now are joined by those that have a value. An empty macro for
  // a former size is in neither group: after a change from 20 to 40 wide, the one for 20 is not
  // passed on.
  return applyImageVariantMacros(state, [
    ...missingVariantMacros(kzProject, imageSettingsMap),
    ...filledVariantMacros(kzProject.macros),
  ]);
}

function filledVariantMacros(macros: readonly MacroDef[] = []): VariantMacro[] {
  return macros.flatMap((macro) => {
    const { ref, variant } = macro.resource ?? {};
    // A value of blanks counts as empty. User macros and macros without a variant are not image
    // sizes and are passed over.
    return isSystemMacro(macro) && ref && variant && macro.value.trim()
      ? [{ ref, variant, name: macro.name }]
      : [];
  });
}

function withMacros(state: DesignState, macros: readonly MacroDef[]): DesignState {
  // Compared by content, because the callers build a new list each time. Without this check every
  // sync would count as an edit of the project.
  if (macrosEqual(macros, state.kzProject?.macros ?? [])) return state;
  return editProject(state, (project) => ({ ...project, macros: absentWhenEmpty(macros) }));
}

/** Fonts and images name it, and after it are called the macros of an image's other sizes. */
function renameMacroUses(state: DesignState, oldName: string, newName: string): DesignState {
  // The three changes below return the same object where the old name doesn't occur, so untouched
  // parts keep their identity.
  const typography: Change<Typography> = (changed) =>
    changeFields(changed, {
      variants: each((variant) =>
        variant.vectorMacro === oldName ? { ...variant, vectorMacro: newName } : variant,
      ),
    });
  // Serves the storage of an image and each of its variants alike, as both name their macro in the
  // same field.
  const place = <Place extends ImageVariantStorage>(changed: Place): Place =>
    changed.macro === oldName ? { ...changed, macro: newName } : changed;
  const image: Change<ImageSettings> = (settings) =>
    changeFields(settings, {
      storage: (storage) => changeFields(place(storage), { variants: eachValue(place) }),
    });
  // Fonts are rewritten through rewriteEverywhere, so that an undo doesn't bring back the old
  // name. The copied typography and the image settings are changed separately.
  const renamed = changeFields(rewriteEverywhere(state, { typographies: each(typography) }), {
    typographyClipboard: typography,
    imageSettingsMap: eachValue(image),
  });
  const macros = renamed.kzProject?.macros ?? [];
  return withMacros(
    renamed,
    macros.map((macro) => {
      // A macro without a variant gets an empty string here and keeps its name.
      const variant = macro.resource?.variant ?? '';
      // Only a name that is exactly the one derived from the old name follows. A size macro that
      // belongs to another image doesn't match and stays.
      const isNamedAfter = variant && macro.name === variantMacroName(oldName, variant);
      return isNamedAfter ? { ...macro, name: variantMacroName(newName, variant) } : macro;
    }),
  );
}

function nextUserMacroName(macros: readonly MacroDef[]): string {
  // System macros count as taken too, so a new name can't collide with any macro in the list.
  const taken = new Set(macros.map((macro) => macro.name));
  return numberedName('USER_MACRO_', (name) => taken.has(name));
}
