import { dispatchedEvents } from '../../../model/object-ids/event-codes.ts';
import type { Screen } from '../../../model/project/screen.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { notBuilt } from '../not-built.ts';
import { renderTemplate } from '../templates/template-renderer.ts';
import eventHookC from './event-hook.c.hbs?raw';

/** The functions that tell firmware of events and timers, and that it can replace. */
export function buildAppEventFunctions(build: BuildContext): string {
  const { screens, timers = [] } = build.created;
  const names = [...screens.map(({ name }) => name), 'GLOBAL'];
  const labels = ['default:', ...names.map((name) => `case ID_${name}:`)];
  const column = Math.max(...labels.map((label) => label.length)) + 1;
  return renderTemplate(eventHookC, {
    handlers: names.map((name) => ({ name, label: `case ID_${name}:`.padEnd(column) })),
    defaultLabel: 'default:'.padEnd(column),
    screens: screens.map((screen) => ({ name: screen.name, caseLines: screenCaseLines(screen) })),
    globalCaseLines: timers.length > 0 ? notBuilt('the event hook of timers') : [],
  });
}

function screenCaseLines({ widgets, events, timers = [] }: Screen): string[] {
  const owners = [{ events }, ...walkWidgets(widgets)];
  const hasCases = owners.some((owner) => dispatchedEvents(owner.events).length > 0);
  return hasCases || timers.length > 0 ? notBuilt('the event hook of events and timers') : [];
}
