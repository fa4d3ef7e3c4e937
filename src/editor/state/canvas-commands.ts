import type { CanvasCommand } from '../../bridge/canvas-operations.ts';
import type { WidgetNode, WidgetTree } from '../../model/widgets/widget-node.ts';
import { propertyCommands } from './canvas-properties.ts';
import type { Outgoing } from './outbox.ts';

// The native canvas keeps a widget tree of its own. These commands make it follow an edit.

export function toCanvas(...commands: readonly CanvasCommand[]): Outgoing[] {
  return commands.map((command) => ({ to: 'canvas', command }));
}

export function positionCommand({ id, x, y }: WidgetNode): CanvasCommand {
  return { type: 'SET_POSITION', widgetId: id, x, y };
}

export function sizeCommand({ id, w, h }: WidgetNode): CanvasCommand {
  return { type: 'SET_SIZE', widgetId: id, width: w, height: h };
}

/** One for every widget that an edit has moved without taking it out of its list, in tree order. */
export function movedWidgetCommands(before: WidgetTree, after: WidgetTree): CanvasCommand[] {
  if (before === after) return [];
  return after.flatMap((widget, index) => {
    const old = before[index];
    if (!old || old === widget) return [];
    const isMoved = widget.x !== old.x || widget.y !== old.y;
    const below = movedWidgetCommands(old.children, widget.children);
    return isMoved ? [positionCommand(widget), ...below] : below;
  });
}

/** The widget is made first; what it looks like follows once it exists. */
export function newWidgetOutgoing(widget: WidgetNode, parentId?: string): Outgoing {
  const { id: widgetId, type: widgetType } = widget;
  const toBack: CanvasCommand = { type: 'MOVE_BACKGROUND', widgetId };
  return {
    to: 'new-widget',
    create: { type: 'CREATE_WIDGET', widgetId, widgetType, parentId },
    then: [
      positionCommand(widget),
      sizeCommand(widget),
      ...(widgetType === 'lv_keyboard' ? [toBack] : []),
      ...propertyCommands(widgetId, initialProperties(widget)),
    ],
  };
}

function initialProperties({ properties }: WidgetNode): WidgetNode['properties'] {
  const initial = Object.entries(properties).filter(
    ([key, value]) => initialProps.includes(key) && value !== '',
  );
  return Object.fromEntries(initial);
}

const initialProps = ['text', 'bg_color', 'value', 'checked', 'radius'];
