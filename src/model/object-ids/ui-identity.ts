import { isComponentInstance } from '../components/component-instances.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { findWidgetById } from '../widgets/widget-tree.ts';
import { AppNotifyConflictError } from './app-notify-conflict-error.ts';
import { assignUiIds } from './assign-ui-ids.ts';
import { buildScreenCases } from './screen-cases.ts';
import type { ConflictSubject } from './ui-id-conflicts-of.ts';
import type { UiIdEntry } from './ui-id-table.ts';

/** The names by which hand-written code finds an object. */
export interface UiIdentity {
  /** In generated/ui_ids.h. */
  readonly idName: string;
  readonly idHex: string;
  /** Global timers have none. */
  readonly handle?: string;
  /** The lines that answer to the object in the event hook. Nothing when it can't be generated. */
  readonly getCaseText: () => string | undefined;
}

/**
 * The IDs by which the product knows something. Absent for the widgets of a component: only its
 * instances are objects of their own.
 */
export function uiIdentityOf(
  project: ProjectDocument,
  subject: ConflictSubject,
): UiIdentity | undefined {
  const entry = findEntry(project, subject);
  return (
    entry && {
      idName: entry.name,
      idHex: entry.hex,
      handle: handleOf(entry, project),
      getCaseText: () => caseTextOf(entry, project),
    }
  );
}

function findEntry(project: ProjectDocument, subject: ConflictSubject): UiIdEntry | undefined {
  const { byWidgetId, byTimerId, byScreenName } = assignUiIds(project);
  if ('widgetId' in subject) return byWidgetId.get(subject.widgetId);
  if ('timerId' in subject) return byTimerId.get(subject.timerId);
  return byScreenName.get(subject.screenName);
}

function handleOf(entry: UiIdEntry, { screens }: ProjectDocument): string | undefined {
  switch (entry.kind) {
    case 'screen':
      return 'ui->obj';
    case 'screen-timer':
      return `ui->timers.${entry.timerField}`;
    case 'widget': {
      const tree = screens.flatMap(({ widgets }) => widgets);
      const widget = findWidgetById(tree, entry.widgetId);
      return `ui->${entry.varName}${widget && isComponentInstance(widget) ? '.obj' : ''}`;
    }
    default:
      return undefined;
  }
}

function caseTextOf(entry: UiIdEntry, project: ProjectDocument): string | undefined {
  if (!('screenName' in entry)) return undefined;
  try {
    const cases = buildScreenCases(project, entry.screenName, assignUiIds(project));
    const own = cases.find(({ id }) => id === entry);
    // A widget without events is still something that the hook can be told of by hand.
    return (own?.lines ?? [`    case ${entry.name}:`, '        break;']).join('\n');
  } catch (error) {
    if (error instanceof AppNotifyConflictError) return undefined;
    throw error;
  }
}
