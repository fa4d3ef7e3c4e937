import { oncePerRecord } from '../../../base/once-per-record.ts';
import {
  type EventAction,
  targetWidgetIdOf,
  widgetOperationOf,
} from '../../../model/events/event-action.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { Screen } from '../../../model/project/screen.ts';
import type { StyleChange } from '../../../model/styles/style-change.ts';
import type { TimerDef } from '../../../model/timers/timer-def.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { isRecoloring } from './main-style.ts';

/** What the display shows only after something has happened. */
export interface EventEffects {
  /** The texts that events and timers put into a widget. */
  readonly textsFor: (widgetId: string) => readonly SetText[];
  /** What each event or timer does to the colours of widgets, all of it together. */
  readonly recolorings: readonly Recoloring[];
  /** Whether events or timers show or hide a widget. */
  readonly isSwitched: (widgetId: string) => boolean;
  /** Stays the same as long as the effects do. */
  readonly key: string;
}

export interface SetText {
  readonly text: string;
  /** The owner of the event with its code, or the timer. */
  readonly setBy: string;
}

export interface Recoloring {
  readonly setBy: string;
  /** By the ids of the widgets. */
  readonly styles: ReadonlyMap<string, readonly StyleChange[]>;
  /** The widgets that are shown or hidden at the same time. */
  readonly switched: ReadonlySet<string>;
}

export function eventEffects({
  screens,
  components = [],
  timers = [],
}: Pick<ProjectDocument, 'screens' | 'components' | 'timers'>): EventEffects {
  const found = [
    ...[...screens, ...components].map((document) => changesIn(document)),
    collectChanges(timers.map(stepsOfTimer)),
  ].filter(
    ({ texts, recolorings, switched }) => texts.size + recolorings.length + switched.size > 0,
  );
  return {
    textsFor: (widgetId) => found.flatMap(({ texts }) => texts.get(widgetId) ?? []),
    recolorings: found.flatMap(({ recolorings }) => recolorings),
    isSwitched: (widgetId) => found.some(({ switched }) => switched.has(widgetId)),
    key: found.map(({ key }) => key).join(),
  };
}

interface Changes {
  /** By the ids of the widgets. */
  readonly texts: ReadonlyMap<string, readonly SetText[]>;
  readonly recolorings: readonly Recoloring[];
  readonly switched: ReadonlySet<string>;
  readonly key: string;
}

type ScreenOrComponent = Pick<Screen, 'name' | 'widgets' | 'events' | 'timers'>;

/** An edit changes one of them, and checks follow every edit. */
const changesIn = oncePerRecord((document: ScreenOrComponent): Changes => {
  const { name, widgets, events = [], timers = [] } = document;
  return collectChanges([
    ...events.map(({ code, actions }) => ({ setBy: `screen ${name} ${code}`, actions })),
    ...eventOwners(widgets).flatMap(({ id: ownerId, varName, events: own = [] }) =>
      own.map(({ code, actions }) => ({ setBy: `${varName} ${code}`, actions, ownerId })),
    ),
    ...timers.map(stepsOfTimer),
  ]);
});

function eventOwners(tree: WidgetTree): readonly WidgetNode[] {
  return tree.flatMap((widget) => {
    const below = widget.children.length > 0 ? ownersBelow(widget) : [];
    return widget.events ? [widget, ...below] : below;
  });
}

const ownersBelow = oncePerRecord(({ children }: WidgetNode) => eventOwners(children));

interface Steps {
  readonly setBy: string;
  readonly actions: readonly EventAction[];
  /** Actions without a target change the owner of their event. */
  readonly ownerId?: string;
}

const stepsOfTimer = ({ varName, actions }: TimerDef): Steps => ({
  setBy: `timer ${varName}`,
  actions,
});

function collectChanges(all: readonly Steps[]): Changes {
  const texts = new Map<string, SetText[]>();
  const recolorings: Recoloring[] = [];
  const switched = new Set<string>();
  for (const { setBy, actions, ownerId = '' } of all) {
    const styles = new Map<string, StyleChange[]>();
    const switchedHere = new Set<string>();
    for (const action of actions) {
      const widgetId = targetWidgetIdOf(action) || ownerId;
      const changes = action.type === 'set-style' ? (action.styleChanges ?? []) : [];
      for (const change of changes.filter(isRecoloring)) add(styles, widgetId, change);
      if (isSwitch(action)) switchedHere.add(widgetId);
      for (const text of textsSetBy(action)) add(texts, widgetId, { text, setBy });
    }
    if (styles.size > 0) recolorings.push({ setBy, styles, switched: switchedHere });
    for (const widgetId of switchedHere) switched.add(widgetId);
  }
  const key = JSON.stringify([
    [...texts],
    recolorings.map((each) => [each.setBy, [...each.styles], [...each.switched]]),
    [...switched],
  ]);
  return { texts, recolorings, switched, key };
}

function add<Item>(lists: Map<string, Item[]>, key: string, item: Item): void {
  lists.set(key, [...(lists.get(key) ?? []), item]);
}

/** Whether an action shows a widget. One that only hides it counts: it has been seen before. */
function isSwitch(action: EventAction): boolean {
  if (action.type === 'widget-action') {
    return switchingOperations.includes(widgetOperationOf(action));
  }
  const changes = action.type === 'set-style' ? (action.generalChanges ?? []) : [];
  return changes.some(
    ({ property, value }) =>
      property === 'visible' || (property.endsWith('_flag') && String(value).includes('hidden')),
  );
}

const switchingOperations: readonly string[] = ['show', 'hide', 'toggle-hidden'];

function textsSetBy(action: EventAction): readonly string[] {
  const changes = action.type === 'set-style' ? (action.valueChanges ?? []) : [];
  return changes.flatMap(({ property, value }) => (property === 'text' ? String(value) : []));
}
