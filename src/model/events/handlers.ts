import { componentScreenId } from '../components/component-documents.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { globalTimerScreenId, type TimerDef } from '../timers/timer-def.ts';
import type { WidgetNode, WidgetTree } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import type { EventAction } from './event-action.ts';
import type { EventBinding } from './event-binding.ts';

/** Where actions stand. */
export interface HandlerPlace {
  /** As in `listDesignDocuments`; `globalTimerScreenId` for global timers. */
  readonly documentId: string;
  /** Absent for timers and for the events of a screen itself. */
  readonly widget?: WidgetNode;
  readonly event?: EventBinding;
}

/** An event or a timer with its actions. */
export interface Handler extends HandlerPlace {
  /** Empty for global timers. */
  readonly documentName: string;
  readonly timer?: TimerDef;
  readonly actions: readonly EventAction[];
}

/** All of the design. */
export function listHandlers({
  screens,
  components = [],
  timers: globalTimers = [],
}: ProjectDocument): readonly Handler[] {
  return [
    ...screens.flatMap(({ id: documentId, name: documentName, widgets, events, timers }) => {
      const document = { documentId, documentName };
      return [
        ...eventsOf(document, events),
        ...eventsOfWidgets(document, widgets),
        ...timersOf(document, timers),
      ];
    }),
    ...components.flatMap(({ id, name, widgets }) =>
      eventsOfWidgets({ documentId: componentScreenId(id), documentName: name }, widgets),
    ),
    ...timersOf({ documentId: globalTimerScreenId, documentName: '' }, globalTimers),
  ];
}

/** In words that are the same in every language: main › ok › LV_EVENT_CLICKED */
export function handlerLabel({ documentName, widget, event, timer }: Handler): string {
  const names = [documentName, widget?.varName, event?.code ?? timer?.varName];
  return names.filter(Boolean).join(' › ');
}

/** The events and timers elsewhere that go to a screen. */
export function listJumpsTo(project: ProjectDocument, screenId: string): readonly Handler[] {
  return listHandlers(project).filter(
    ({ documentId, actions }) =>
      documentId !== screenId &&
      actions.some((action) => action.type === 'screen-jump' && action.targetScreenId === screenId),
  );
}

type Owner = Pick<Handler, 'documentId' | 'documentName' | 'widget'>;

function eventsOf(owner: Owner, events: readonly EventBinding[] = []): readonly Handler[] {
  return events.map((event) => ({ ...owner, event, actions: event.actions }));
}

function eventsOfWidgets(document: Owner, widgets: WidgetTree): readonly Handler[] {
  return [...walkWidgets(widgets)].flatMap((widget) =>
    eventsOf({ ...document, widget }, widget.events),
  );
}

function timersOf(document: Owner, timers: readonly TimerDef[] = []): readonly Handler[] {
  return timers.map((timer) => ({ ...document, timer, actions: timer.actions }));
}
