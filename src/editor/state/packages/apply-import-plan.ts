/*
 * Turns the content of a package and a finished plan into the components, typographies, texts and
 * file lists that the project takes over. One font mapper is made from the plan and shared by
 * widgets and typographies, so that both lead to the same targets. A component's tree is rewritten
 * first, and then the component is copied under its new or kept id. Nothing is stored or copied on
 * disk here; the result only describes it.
 */
import { clampValue } from '../../../base/clamp-value.ts';
import { newId } from '../../../base/ids.ts';
import type { ComponentImportRequest } from '../../../bridge/component-package-operations.ts';
import { cloneComponent } from '../../../model/components/component-copies.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import { renameInterfaceIds } from '../../../model/components/component-interface.ts';
import type { ComponentPackage } from '../../../model/components/component-package.ts';
import { dropTreeActions } from '../../../model/events/widget-events.ts';
import { frameOverflowLimit } from '../../../model/geometry/component-frame.ts';
import { rewriteFontRefs } from '../../../model/resources/font-refs.ts';
import { rewriteImageRefs } from '../../../model/resources/image-refs.ts';
import type { RefMapper } from '../../../model/resources/ref-mapper.ts';
import { resetFontStorage } from '../../../model/typographies/packaged-typography.ts';
import { withFontFormat } from '../../../model/typographies/prebuilt-font.ts';
import { defaultPresetFont } from '../../../model/typographies/preset-fonts.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { toTypographyRef } from '../../../model/typographies/typography-ref.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { mapWidgetTree } from '../../../model/widgets/widget-tree.ts';
import type { AppliedImport, I18nWrite, ImportedComponent } from '../actions/component-import.ts';
import { rewriteTextKeys } from '../text-key-refs.ts';
import { isDroppedLanguageSwitch } from './import-issues.ts';
import type { ImportPlan } from './import-plan.ts';
import type { PlannedComponent } from './plan-components.ts';

/**
 * Required makes the three lists present even when there is nothing to write; they are empty then.
 */
export interface ImportResult extends AppliedImport {
  /** What the host has to write before the project may refer to it. */
  readonly files: Required<
    Pick<ComponentImportRequest, 'imageFiles' | 'imageSettings' | 'fontFiles'>
  >;
}

/** Makes the content of a package into what the project gets, as the plan says. */
export function applyImportPlan(content: ComponentPackage, plan: ImportPlan): ImportResult {
  const fontRef = mapFontRef(plan);
  // These two actions bring a file along. With another action no file is copied, but the
  // references to it are still mapped in importWidgets.
  const images = plan.images.filter(({ action }) => action === 'add' || action === 'rename');
  const fonts = plan.fonts.filter(({ action }) => action === 'add' || action === 'rename');
  return {
    components: content.components.flatMap((component, index) => {
      // Plans belong to components by position, so plan.components must keep the package's order.
      // A component without a plan is left out like a skipped one.
      const planned = plan.components[index];
      if (!planned || planned.action === 'skip') return [];
      const widgets = importWidgets(component.widgets, plan, fontRef);
      return importComponent({ ...component, widgets }, planned, plan);
    }),
    fonts: plan.fonts.filter(({ action }) => action !== 'missing').map((font) => font.targetPath),
    typographies: importTypographies(content, plan, fontRef),
    i18nWrites: importTexts(content, plan),
    files: {
      imageFiles: images.map(({ sourcePath, targetPath }) => ({ sourcePath, targetPath })),
      imageSettings: images.flatMap(({ targetPath: path, settings }) =>
        // Where an image is stored was never the package's to say.
        settings ? { path, settings: { ...settings, storage: undefined } } : [],
      ),
      fontFiles: fonts.map(({ path: sourcePath, targetPath }) => ({ sourcePath, targetPath })),
    },
  };
}

/**
 * Works in two passes: references are rewritten widget by widget, then actions that can't work in
 * this project are taken out of the whole tree.
 */
function importWidgets(tree: WidgetTree, plan: ImportPlan, fontRef: RefMapper): WidgetTree {
  // A planned image with an empty target maps to null, while a path that the plan doesn't list
  // gives undefined. The rewriting can thus tell a lost image from an unknown one.
  const images = new Map(plan.images.map((image) => [image.sourcePath, image.targetPath || null]));
  // A widget without its key shows the text of its own.
  const keys = new Map(
    plan.i18n.entries.map(({ key, action, targetKey }) => [
      key,
      action === 'drop' ? '' : targetKey,
    ]),
  );
  // A key that the plan doesn't know is treated like a dropped one.
  const textKey = (key: string) => keys.get(key) ?? '';
  const rewritten = mapWidgetTree(tree, (widget) => {
    const withImages = rewriteImageRefs(widget, (path) => images.get(path));
    return rewriteTextKeys(rewriteFontRefs(withImages, fontRef), textKey);
  });
  // A screen jump names a screen by its id, and the package brings no screens. Packages made here
  // have lost their jumps already; this covers those that still hold some.
  return dropTreeActions(
    rewritten,
    (action) => action.type === 'screen-jump' || isDroppedLanguageSwitch(action, plan.i18n),
  ).widgets;
}

/**
 * One lookup serves typography references and plain font paths. A string is the new reference,
 * null means that the target is missing, and undefined that the plan says nothing about it. A
 * typography "Title" with the targetId "Title 2" maps the reference to the first onto the
 * reference to the second.
 */
function mapFontRef({ typographies, fonts }: ImportPlan): RefMapper {
  const targets = new Map([
    ...typographies.map(({ id, action, targetId = id }) => {
      const target = action === 'missing' ? null : toTypographyRef(targetId);
      return [toTypographyRef(id), target] as const;
    }),
    ...fonts.map(({ path, action, keep, targetPath }) => {
      // A missing font that is marked keep still leads to its targetPath, so the reference stays
      // instead of becoming null.
      return [path, action === 'missing' && !keep ? null : targetPath] as const;
    }),
  ]);
  return (ref) => targets.get(ref);
}

function importComponent(
  component: ComponentDef,
  { name, overwrites }: PlannedComponent,
  { targetDisplay: { width, height } }: ImportPlan,
): ImportedComponent {
  // An overwriting copy takes the id of the component it replaces, so whatever refers to that id
  // finds the new one. Otherwise the id is fresh.
  const id = overwrites?.targetId ?? newId();
  const copy = cloneComponent(component, id, name, overwrites?.keptChildIds);
  // Keeps a frame near enough to the stage to be reached. If the limit were 100, a frame 50 wide
  // on a stage of 320 could stand from -100 to 370, and a position of 500 would become 370. An
  // unset position stays unset.
  const withinReach = (position: number | undefined, stage: number, size: number) =>
    position === undefined
      ? undefined
      : clampValue(position, -frameOverflowLimit, stage + frameOverflowLimit - size);
  const placed = {
    ...copy,
    frameX: withinReach(copy.frameX, width, copy.w),
    frameY: withinReach(copy.frameY, height, copy.h),
  };
  if (!overwrites) return { component: placed };
  // Interface ids are carried over only when a component is replaced, since a new one has no
  // earlier uses to match.
  const replacing = renameInterfaceIds(placed, overwrites.keptInterfaceIds);
  return { component: replacing, replacesComponentId: id };
}

/**
 * Returns just the typographies planned as "add". For the others the project gets no new record,
 * and the font mapper alone decides where their references lead.
 */
function importTypographies(
  { typographies }: ComponentPackage,
  plan: ImportPlan,
  fontRef: RefMapper,
): readonly Typography[] {
  const added = new Map(
    plan.typographies
      .filter(({ action }) => action === 'add')
      .map(({ id, targetId = id }) => [id, targetId]),
  );
  return typographies.flatMap((typography) => {
    const id = added.get(typography.id);
    if (id === undefined) return [];
    const { variants } = resetFontStorage(typography);
    const withFonts = variants.map((variant) => {
      // Three outcomes: a new path replaces the file, null falls back to the preset font, and
      // undefined keeps the file that the variant names. withFontFormat runs on the result, so it
      // sees the final file.
      const font = fontRef(variant.fontFile);
      return withFontFormat({
        ...variant,
        fontFile: font === null ? defaultPresetFont : (font ?? variant.fontFile),
      });
    });
    return { ...typography, id, variants: withFonts };
  });
}

function importTexts(
  { i18n }: ComponentPackage,
  { i18n: { entries, languages } }: ImportPlan,
): readonly I18nWrite[] {
  return entries.flatMap(({ key, action: mode, targetKey }) => {
    const packaged = i18n.entries.find((entry) => entry.key === key);
    // Other actions write nothing, and neither does a planned key that the package has no entry
    // for.
    if (!packaged || (mode !== 'add' && mode !== 'overwrite')) return [];
    // Values in "en", "de" and "fr" with "en" and "de" planned leave two. If no language matches,
    // the write still goes out, with empty values.
    const values = Object.entries(packaged.values).filter(([code]) => languages.includes(code));
    return { key: targetKey, mode, values: Object.fromEntries(values) };
  });
}
