/*
 * Reports names of screens, widgets and components that would break or confuse the generated C
 * code, as issues of the check 'names'. The exported checks take the same context, share no state
 * and leave the project as it is. The one for screens and widgets runs its own precise rules first
 * and then asks the id assignment what else would stop the generator, so that step needs the
 * issues found before it. Component problems come from the shared component validation and are
 * only given a place and a hint here.
 */
import { groupBy } from '../../../base/lists.ts';
import { hasReservedComponentPrefix } from '../../../model/components/component-names.ts';
import {
  type ComponentIssue,
  validateComponents,
} from '../../../model/components/component-validation.ts';
import { findSharedVarNames } from '../../../model/components/shared-var-names.ts';
import { screenDirKey } from '../../../model/naming/screen-dir.ts';
import { assignUiIds } from '../../../model/object-ids/assign-ui-ids.ts';
import { isTypeOfSystem } from '../../../model/object-ids/c-name.ts';
import { describeIdConflict } from '../../../model/object-ids/describe-id-conflict.ts';
import type { NamedObject } from '../../../model/object-ids/ui-id-table.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { isValidVarName } from '../../../model/widgets/widget-names.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { type FoundIssue, quoted, type ValidationContext } from './found-issue.ts';

const nameError = { check: 'names', severity: 'error' } as const;

const nameRule = '(letters, digits, underscores; start with a letter; at least 3 characters)';

export function checkScreenAndWidgetNames({ project }: ValidationContext): readonly FoundIssue[] {
  const { screens } = project;
  const found = [
    ...screens.flatMap(checkScreenName),
    ...checkFolderNames(screens),
    ...screens.flatMap(checkVarNames),
  ];
  // The warnings about system types stay out of `found`, so that a screen that has only such a
  // warning does not count as told and a conflict over its ids is still reported as an error.
  return [
    ...found,
    ...checkNamesInCode(project, found),
    ...screens.filter(({ name }) => isTypeOfSystem(name)).map(warnOfSystemType),
  ];
}

/** What the generator refuses, such as a widget and a screen of one name, unless it is told already. */
function checkNamesInCode(
  project: ProjectDocument,
  found: readonly FoundIssue[],
): readonly FoundIssue[] {
  // A widget is matched by its id. A screen is matched only by issues without a widget, because
  // widget issues carry their screen too: a bad varName on a screen must not hide a conflict over
  // the name of that screen.
  const isTold = (object: NamedObject) =>
    found.some(({ screen, widget }) =>
      'widgetId' in object
        ? widget?.id === object.widgetId
        : !widget && 'screenName' in object && screen?.name === object.screenName,
    );
  // One told entry is enough to drop a conflict. The issue for a repeated varName holds just the
  // first of its widgets, so asking for all entries to be told would report the same clash twice.
  return assignUiIds(project)
    .conflicts.filter(({ entries }) => !entries.some(isTold))
    .map((conflict) => {
      const names = conflict.entries.flatMap((each) =>
        'screenName' in each ? each.screenName : [],
      );
      // The issue is placed on the last screen that the entries name. If none of them names one,
      // the search finds nothing and the issue has no screen.
      return {
        ...nameError,
        screen: project.screens.find(({ name }) => name === names.at(-1)),
        message: `No code can be generated: ${describeIdConflict(conflict)}.`,
        hint: 'Rename it with widget_update, screen_update or component_update.',
      };
    });
}

function checkScreenName(screen: Screen): readonly FoundIssue[] {
  const { name } = screen;
  // An invalid name ends the check, so a screen gets at most one issue here, and the prefix is
  // looked at only in names that are valid otherwise.
  if (!isValidVarName(name)) {
    const message = `Screen name "${name}" is not a valid C identifier; it becomes a symbol prefix and a file name.`;
    return [{ ...nameError, screen, message, hint: `Rename it with screen_update ${nameRule}.` }];
  }
  if (!hasReservedComponentPrefix(name)) return [];
  return [
    {
      ...nameError,
      screen,
      message: `Screen name "${name}" starts with ui_comp_, the prefix of custom component symbols; its struct and functions can clash with a component's.`,
      hint: 'Rename it with screen_update to a name that does not start with ui_comp_.',
    },
  ];
}

function warnOfSystemType(screen: Screen): FoundIssue {
  const { name } = screen;
  return {
    check: 'names',
    severity: 'warning',
    screen,
    message: `Screen name "${name}" gives its struct the name ${name}_t, which is a system type; own code that includes <time.h>, or on some boards <stdio.h>, will not compile.`,
    hint: 'Give it another name with screen_update.',
  };
}

/**
 * Screens whose names give the same folder key end up in one group, as "main_page" and "MainPage"
 * do. Each group gives one issue, placed on its first screen, with all the names in the details.
 */
function checkFolderNames(screens: readonly Screen[]): readonly FoundIssue[] {
  const folders = groupBy(screens, ({ name }) => screenDirKey(name));
  return [...folders.values()]
    .filter((sharing) => sharing.length > 1)
    .map((sharing) => {
      const names = sharing.map(({ name }) => name);
      return {
        ...nameError,
        screen: sharing[0],
        message: `Screens ${quoted(names)} collide: the generated folder name drops underscores and Windows ignores case.`,
        hint: 'Rename one of them with screen_update.',
        details: { screens: names },
      };
    });
}

/**
 * Names are compared within one screen only, so two screens may both have an "ok_button". A name
 * that is invalid and also repeated is reported for both reasons.
 */
function checkVarNames(screen: Screen): readonly FoundIssue[] {
  const widgets = [...walkWidgets(screen.widgets)];
  const invalid = widgets
    .filter(({ varName }) => !isValidVarName(varName))
    .map((widget) => ({
      ...nameError,
      screen,
      widget,
      message: `varName "${widget.varName}" is not a valid C identifier; the generated code uses it as a struct member.`,
      hint: `Rename it with widget_update ${nameRule}.`,
    }));
  const repeated = [...groupBy(widgets, ({ varName }) => varName)]
    .filter(([, sharing]) => sharing.length > 1)
    .map(([varName, sharing]) => ({
      ...nameError,
      screen,
      widget: sharing[0],
      message: `varName "${varName}" is used by ${sharing.length} widgets on this screen; the generated struct would have duplicate members.`,
      hint: 'Give all but one of them another varName with widget_update (use the ids in details).',
      details: { ids: sharing.map(({ id }) => id) },
    }));
  return [...invalid, ...repeated];
}

export function checkComponentDefinitions({
  project,
  placeOf,
}: ValidationContext): readonly FoundIssue[] {
  // Spreading the undefined that placeOf gives for an unknown widget adds nothing, so an issue
  // about a component itself simply has no screen or widget.
  return validateComponents(project.components ?? [], project.screens).map(
    ({ code, message, componentId, widgetId }) => ({
      ...nameError,
      ...placeOf(widgetId ?? ''),
      message,
      hint: componentHints[code] ?? 'Fix the component name or definition.',
      details: { code, ...(componentId && { componentId }) },
    }),
  );
}

/**
 * Codes without an entry get the general hint at the lookup, while a key that is no issue code
 * does not compile.
 */
const componentHints: { readonly [Code in ComponentIssue['code']]?: string } = {
  'missing-component': 'Delete the instance or restore the component definition.',
  'forbidden-widget':
    'Move this widget out of the component; keyboards, message boxes and nested components are not allowed inside one.',
};

export function checkComponentVarNameClashes({
  project: { screens, components = [] },
}: ValidationContext): readonly FoundIssue[] {
  // Gives at most one warning for a shared name on each screen, at the first widget in walking
  // order. The inner `components` are those that use the name and hide the project's list of the
  // same name.
  return findSharedVarNames(screens, components).flatMap(({ varName, components }) =>
    screens.flatMap((screen) => {
      const widget = [...walkWidgets(screen.widgets)].find((each) => each.varName === varName);
      if (!widget) return [];
      return {
        check: 'names',
        severity: 'warning',
        screen,
        widget,
        message: `varName "${varName}" is also used by a widget inside custom component ${quoted(components)}; the two are easy to confuse.`,
        hint: 'Rename one of them with widget_update (inside a component, open it with component_open first).',
        details: { components },
      } as const;
    }),
  );
}
