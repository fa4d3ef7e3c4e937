import { isComponentInstance } from '../../../model/components/component-instances.ts';
import type { EventBinding } from '../../../model/events/event-binding.ts';
import { mapWidgetEvents } from '../../../model/events/widget-events.ts';
import { profileEventTypes } from '../../../model/lvgl/profiles.ts';
import { dispatchEventCode } from '../../../model/object-ids/event-codes.ts';
import type { ProjectDocument } from '../../../model/project/project-document.ts';
import type { WidgetTree } from '../../../model/widgets/widget-node.ts';

/** The project without the events that only other LVGL versions send. */
export function withSentEvents(project: ProjectDocument): ProjectDocument {
  const sentCodes = new Set(
    profileEventTypes(project.lvglVersion).map(({ code }) => dispatchEventCode(code)),
  );
  const isSent = ({ code }: { readonly code: string }) => sentCodes.has(dispatchEventCode(code));
  // An event without a code is still being edited, and one of a trigger goes by the trigger's code.
  const isKept = (event: EventBinding) => !event.code || isSent(event);
  const ofWidgets = (widgets: WidgetTree) =>
    mapWidgetEvents(widgets, (events, widget) =>
      events.filter((event) => isKept(event) || (isComponentInstance(widget) && event.triggerId)),
    );
  return {
    ...project,
    screens: project.screens.map((screen) => ({
      ...screen,
      events: screen.events?.filter(isKept),
      widgets: ofWidgets(screen.widgets),
    })),
    components: project.components?.map((component) => ({
      ...component,
      triggers: component.triggers?.filter(isSent),
      widgets: ofWidgets(component.widgets),
    })),
  };
}
