/*
 * Runs the chosen checks over a project and turns what they find into a report with counts and a
 * limited list of issues. The screen is resolved first, then the widgets are indexed by id, and
 * the checks share that index through one context. Narrowing to one screen happens only after the
 * checks have run, and counting happens before the list is cut, so the summary and the list can
 * differ in length.
 */
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { countWidgets, walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { countBy, firstBySeverity, type Severity } from '../reports.ts';
import { requireScreen } from '../require-screen.ts';
import { checkBoundsAndOverlap } from './bounds.ts';
import { checkEvents } from './events.ts';
import type { FoundIssue, ValidationCheck, ValidationContext } from './found-issue.ts';
import {
  checkComponentDefinitions,
  checkComponentVarNameClashes,
  checkScreenAndWidgetNames,
} from './names.ts';
import { checkResources } from './resources.ts';

export interface ValidationOptions {
  readonly checks: ReadonlySet<ValidationCheck>;
  /** An id or a name; absent: all of them. */
  readonly screen?: string;
  /**
   * Limits only the list of issues; the counts and the verdict come from everything found.
   */
  readonly maxIssues: number;
}

export interface ValidationIssue {
  readonly check: ValidationCheck;
  readonly severity: Severity;
  /** The screen's name. */
  readonly screen?: string;
  readonly widget?: { readonly id: string; readonly varName: string };
  readonly message: string;
  readonly hint?: string;
  readonly details?: Readonly<Record<string, unknown>>;
}

export interface ValidationReport {
  /** There is no error. */
  readonly ok: boolean;
  readonly scope: string;
  readonly checked: {
    readonly checks: readonly ValidationCheck[];
    readonly screens: number;
    readonly widgets: number;
  };
  /** Over all issues, also those that were cut. */
  readonly summary: {
    readonly errors: number;
    readonly warnings: number;
    readonly infos: number;
    readonly total: number;
    readonly byCheck: Readonly<Partial<Record<ValidationCheck, number>>>;
  };
  /** Errors first. */
  readonly issues: readonly ValidationIssue[];
  /** How many were cut. */
  readonly truncated?: number;
}

/** What would break the generated code, or leave out a part of the design without a word. */
export function validateProjectForTools(
  project: ProjectDocument,
  { checks, screen: wanted, maxIssues }: ValidationOptions,
): ValidationReport {
  const { screens } = project;
  // Throws for an unknown screen before any check runs, so a misspelt name can't pass for a screen
  // without issues.
  const screen = wanted === undefined ? undefined : requireScreen(screens, wanted);
  // Built from the screens of the whole project even when one is wanted, because the checks look
  // at all of them.
  const context = { project, ...indexWidgets(screens) };
  // With a screen wanted, an issue that belongs to no screen is dropped too: its missing id equals
  // no screen's id.
  const found = findIssues(context, checks).filter(
    (issue) => !screen || issue.screen?.id === screen.id,
  );
  // A severity without issues may have no entry in the counts, hence the zeros.
  const { error: errors = 0, warning: warnings = 0, info: infos = 0 } = countBy(found, 'severity');
  const checkedScreens = screen ? [screen] : screens;
  return {
    ok: errors === 0,
    scope: screen ? `screen ${screen.name}` : 'all screens',
    checked: {
      checks: [...checks],
      screens: checkedScreens.length,
      widgets: checkedScreens.reduce((count, { widgets }) => count + countWidgets(widgets), 0),
    },
    summary: { errors, warnings, infos, total: found.length, byCheck: countBy(found, 'check') },
    ...firstBySeverity(found.map(toIssue), maxIssues),
  };
}

function indexWidgets(screens: readonly Screen[]): Pick<ValidationContext, 'placeOf'> {
  // Built once, so that each lookup is a map access instead of a walk through the trees. Ids are
  // expected to be unique across screens: of two widgets with the same id, the later one wins.
  const places = new Map(
    screens.flatMap((screen) =>
      [...walkWidgets(screen.widgets)].map((widget) => [widget.id, { widget, screen }]),
    ),
  );
  return { placeOf: (id) => places.get(id) };
}

/** Always in the whole project: a name may clash with one on another screen. */
function findIssues(
  context: ValidationContext,
  checks: ReadonlySet<ValidationCheck>,
): readonly FoundIssue[] {
  // The order of the keys decides the order in which findings are collected, not the order of the
  // requested set.
  const separate = Object.keys(separateChecks) as (keyof typeof separateChecks)[];
  return [
    ...separate
      .filter((check) => checks.has(check))
      .flatMap((check) => separateChecks[check](context)),
    ...checkBoundsAndOverlap(context, checks.has('bounds'), checks.has('overlap')),
  ];
}

/** All checks but those two that look at the same siblings, together. */
const separateChecks: Readonly<
  Record<
    Exclude<ValidationCheck, 'bounds' | 'overlap'>,
    (context: ValidationContext) => readonly FoundIssue[]
  >
> = {
  // The record's type demands an entry for each check except the two handled together, so a new
  // kind of check doesn't compile until it is added here or excluded.
  names: (context) => [
    ...checkScreenAndWidgetNames(context),
    ...checkComponentDefinitions(context),
    ...checkComponentVarNameClashes(context),
  ],
  events: checkEvents,
  resources: checkResources,
};

/**
 * Replaces the full screen and widget records with just a name and an id, which keeps whole widget
 * trees out of the report. Spreading undefined adds nothing, so an issue without a screen or
 * widget lacks that key altogether.
 */
function toIssue({ check, severity, screen, widget, ...words }: FoundIssue): ValidationIssue {
  return {
    check,
    severity,
    ...(screen && { screen: screen.name }),
    ...(widget && { widget: { id: widget.id, varName: widget.varName } }),
    ...words,
  };
}
