/*
 * Turns a command into an ordered list of conditions, each a flag with the refusal to give when it
 * is not met, and returns the first refusal, or undefined when the command may pass. Conditions on
 * the widget come before those on the fields, so an unknown widget is reported ahead of a bad
 * width. The whole list is built before it is searched, so no condition can rely on an earlier one
 * having held. The canvas is only asked questions here, never changed.
 */
import type { CanvasCommand } from '../../bridge/canvas-operations.ts';

export interface CanvasState {
  readonly isRunning: boolean;
  hasWidget(widgetId: string): boolean;
}

/** Why a command must not reach the library, which takes whatever it gets. */
export function refusalOf(command: CanvasCommand, canvas: CanvasState): string | undefined {
  const conditions = [...widgetConditions(command, canvas), ...fieldConditions(command, canvas)];
  return conditions.find(([isMet]) => !isMet)?.[1];
}

type Condition = readonly [isMet: boolean, refusal: string];

function widgetConditions(command: CanvasCommand, canvas: CanvasState): readonly Condition[] {
  // The test is for the key, not its value: a command that carries `widgetId: undefined` is still
  // checked, and refused as empty.
  if (!('widgetId' in command)) return [];
  const { type, widgetId } = command;
  // A widget that is about to be created cannot be found yet, so CREATE_WIDGET is exempt from the
  // second condition.
  return [
    [isFilled(widgetId), 'widgetId must be a non-empty string'],
    [type === 'CREATE_WIDGET' || canvas.hasWidget(widgetId), `Widget not found: ${widgetId}`],
  ];
}

function fieldConditions(command: CanvasCommand, canvas: CanvasState): readonly Condition[] {
  switch (command.type) {
    case 'INIT_CANVAS':
    case 'SET_SIZE':
      return [
        [isLength(command.width), 'width must be a positive finite number'],
        [isLength(command.height), 'height must be a positive finite number'],
      ];
    case 'SET_POSITION':
    case 'MOUSE_EVENT':
      // `Number.isFinite` converts nothing, so a missing value or the string '5' fails just like
      // NaN.
      return [[[command.x, command.y].every(Number.isFinite), 'x/y must be finite numbers']];
    case 'SET_PADDING': {
      const { top, right, bottom, left } = command;
      const areFinite = [top, right, bottom, left].every(Number.isFinite);
      return [[areFinite, 'padding values must be finite numbers']];
    }
    case 'SET_TEXT':
      return [[typeof command.text === 'string', 'text must be a string']];
    case 'SET_OPTIONS':
      return [[isFilled(command.options), 'options must be a non-empty string']];
    case 'SET_MAP':
      return [[isFilled(command.map), 'map must be a non-empty string']];
    case 'CREATE_WIDGET':
      return [
        [isFilled(command.widgetType), 'widgetType must be a non-empty string'],
        parentCondition(command.parentId, canvas),
        [canvas.isRunning, 'LVGLService not running'],
      ];
    case 'SET_PARENT':
      return [parentCondition(command.parentId, canvas)];
    case 'BATCH_COMMANDS':
      // Every entry adds two conditions to one flat list, so a single bad entry refuses the whole
      // batch before its first entry is carried out.
      return command.commands.flatMap(({ type, widgetId }): Condition[] => [
        [batchTypes.includes(type), `Unsupported batch command type: ${type}`],
        [canvas.hasWidget(widgetId), `Widget not found: ${widgetId}`],
      ]);
    default:
      return [];
  }
}

const batchTypes = ['SET_POSITION', 'SET_SIZE'];

const isFilled = (text: unknown): boolean => typeof text === 'string' && text.trim() !== '';

/**
 * Zero, negative numbers and Infinity fail, while a fraction such as 0.5 passes.
 */
const isLength = (value: number): boolean => Number.isFinite(value) && value > 0;

/** Requires the parent to be there. No parent means the screen. */
const parentCondition = (parentId: string | undefined, canvas: CanvasState): Condition => [
  !parentId || canvas.hasWidget(parentId),
  `Parent widget not found: ${parentId}`,
];
