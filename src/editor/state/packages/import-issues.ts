/*
 * Compares what a package holds with what the plan made of it and the project it goes into, and
 * returns the differences as a flat list of issues. The caller passes two bundles: the subject,
 * which is the package, the project's context and the widgets and text keys taking part, and the
 * outcome, which is the planned parts. Each check yields an array of no or one issue, and these
 * are spread into one list, so a check that finds nothing leaves no trace. Nothing is changed
 * here, and no issue stops an import; that is decided by the plan.
 */
import type { ComponentPackage } from '../../../model/components/component-package.ts';
import { type EventAction, targetWidgetIdOf } from '../../../model/events/event-action.ts';
import { countStoredFonts } from '../../../model/typographies/packaged-typography.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';
import { collectWidgetIds } from '../../../model/widgets/widget-tree.ts';
import type { ImportContext, ImportLanguages } from './import-context.ts';
import type { PlannedText } from './import-plan.ts';
import type { PlannedComponent } from './plan-components.ts';
import type { PlannedFont } from './plan-fonts.ts';
import type { PlannedTypography } from './plan-typographies.ts';
import { collectCustomFunctionUse, listActions } from './tree-contents.ts';

/** Something that the user should know of an import. The dictionary has a text for each code. */
export interface ImportIssue {
  readonly code: ImportIssueCode;
  readonly severity: 'warn' | 'info';
  /**
   * The values depend on the code: a count, a name with sizes, or several names joined into one
   * string by commas.
   */
  readonly params: Readonly<Record<string, string | number>>;
}

export type ImportIssueCode =
  | 'cross-version'
  | 'custom-function'
  | 'custom-code'
  | 'dropped-screen-jump'
  | 'missing-target'
  | 'size-exceeds-display'
  | 'missing-font'
  | 'typography-differs'
  | 'typography-missing'
  | 'i18n-disabled'
  | 'i18n-key-unavailable'
  | 'dropped-language'
  | 'switch-language-dropped'
  | 'font-storage-reset';

export interface ImportSubject {
  readonly content: ComponentPackage;
  readonly context: ImportContext;
  /** The widgets of the components that are imported. */
  readonly widgets: WidgetTree;
  /** The texts that they show. */
  readonly keys: readonly string[];
}

/**
 * The components must stand in the order of the package's own components, because the size check
 * pairs the two lists by index.
 */
export interface ImportOutcome {
  readonly components: readonly PlannedComponent[];
  readonly fonts: readonly PlannedFont[];
  readonly typographies: readonly PlannedTypography[];
  readonly entries: readonly PlannedText[];
  readonly droppedLanguages: readonly string[];
}

export function listImportIssues(
  { content, context, widgets, keys }: ImportSubject,
  { components, fonts, typographies, entries, droppedLanguages }: ImportOutcome,
): readonly ImportIssue[] {
  const { source, dropped } = content.manifest;
  const { lvglVersion, display, i18n } = context;
  const { customFunctions, customCodeActions } = collectCustomFunctionUse(widgets);
  // These are the package's keys for texts that neither side has, so the issue can name them.
  const unavailable = entries.filter(({ action }) => action === 'drop').map(({ key }) => key);
  const isDropped = (action: EventAction) => isDroppedLanguageSwitch(action, i18n);
  const packagedIds = collectWidgetIds(widgets);
  // An action without a target widget is not counted. A target is fine when it comes along with
  // the import or is already in the project: with targets 'ok' (packaged), 'left' (nowhere) and
  // 'known' (in the project), only 'left' counts.
  const isAimless = (action: EventAction) => {
    const target = targetWidgetIdOf(action);
    return !!target && !packagedIds.has(target) && !context.existingWidgetIds.has(target);
  };
  const added = typographies.filter(({ action }) => action === 'add').map(({ id }) => id);
  // Adds the settings already dropped according to the manifest to those in typographies that are
  // added. Typographies that are kept or missing bring nothing along, so theirs are left out.
  const storedFonts =
    (dropped.fontStorageSettings ?? 0) +
    countStoredFonts(content.typographies.filter(({ id }) => added.includes(id)));

  // The order of these entries is the order of the result, and the plan's tests compare whole
  // issue lists, so moving an entry changes what they see.
  return [
    ...when(source.lvglVersion !== lvglVersion, 'cross-version', 'warn', {
      from: source.lvglVersion,
      to: lvglVersion,
    }),
    ...when(customFunctions.length > 0, 'custom-function', 'warn', {
      functions: customFunctions.join(', '),
    }),
    ...counted('custom-code', 'warn', customCodeActions),
    ...counted('dropped-screen-jump', 'info', dropped.screenJumpActions),
    ...counted('missing-target', 'warn', listActions(widgets).filter(isAimless).length),
    ...content.components.flatMap(({ w, h }, index) => {
      // A skipped component never reaches the project, so its size doesn't matter. The issue
      // carries the planned name, which can differ from the one in the package.
      const planned = components[index];
      const isTooLarge = w > display.width || h > display.height;
      if (!planned || planned.action === 'skip') return [];
      return when(isTooLarge, 'size-exceeds-display', 'warn', { name: planned.name, w, h });
    }),
    ...fonts.flatMap(({ action, path, useCount: count }) =>
      when(action === 'missing', 'missing-font', 'warn', { path, count }),
    ),
    ...typographies.flatMap(({ id, action, differs }) => [
      ...when(action === 'keep' && differs, 'typography-differs', 'info', { id }),
      ...when(action === 'missing', 'typography-missing', 'warn', { id }),
    ]),
    ...counted('i18n-disabled', 'info', i18n.enabled ? 0 : keys.length),
    ...when(unavailable.length > 0, 'i18n-key-unavailable', 'warn', {
      keys: unavailable.join(', '),
    }),
    ...when(droppedLanguages.length > 0, 'dropped-language', 'info', {
      languages: droppedLanguages.join(', '),
    }),
    ...counted('switch-language-dropped', 'info', listActions(widgets).filter(isDropped).length),
    ...counted('font-storage-reset', 'info', storedFonts),
  ];
}

/** The project has no such language to switch to. */
export function isDroppedLanguageSwitch(
  action: EventAction,
  { enabled, languages }: ImportLanguages,
): boolean {
  // Other types of action are never dropped for language reasons.
  if (action.type !== 'switch-language') return false;
  const { languageMode, languageCode = '' } = action;
  // With translations disabled, every language switch goes. With them enabled, only a fixed switch
  // to a language outside the project's list does; the other modes don't depend on a code.
  return !enabled || (languageMode === 'fixed' && !languages.includes(languageCode));
}

/**
 * Returns an array rather than an optional issue so that callers can spread it without a check for
 * undefined.
 */
function when(
  isSo: boolean,
  code: ImportIssueCode,
  severity: ImportIssue['severity'],
  params: ImportIssue['params'],
): readonly ImportIssue[] {
  return isSo ? [{ code, severity, params }] : [];
}

/**
 * A count of zero gives no issue, which lets callers pass 0 to switch a check off, as is done for
 * 'i18n-disabled' while translations are enabled.
 */
const counted = (code: ImportIssueCode, severity: ImportIssue['severity'], count: number) =>
  when(count > 0, code, severity, { count });
