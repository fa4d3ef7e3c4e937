import { isComponentInstance } from '../../../model/components/component-instances.ts';
import { assignUiIds } from '../../../model/object-ids/assign-ui-ids.ts';
import type { ConflictSubject } from '../../../model/object-ids/ui-id-conflicts-of.ts';
import type { UiIdEntry } from '../../../model/object-ids/ui-id-table.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import { findWidgetById } from '../../../model/widgets/widget-tree.ts';

/** The names by which hand-written code finds an object. */
export interface UiIdentity {
  /** In generated/ui_ids.h. */
  readonly idName: string;
  readonly idHex: string;
  /** Global timers have none. */
  readonly handle?: string;
}

/** Absent for the widgets of a component: only its instances are objects of their own. */
export function uiIdentityOf(
  project: ProjectDocument,
  subject: ConflictSubject,
): UiIdentity | undefined {
  const entry = findEntry(project, subject);
  return entry && { idName: entry.name, idHex: entry.hex, handle: handleOf(entry, project) };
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
