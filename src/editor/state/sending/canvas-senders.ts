import type {
  CanvasCommand,
  CanvasCommandType,
  GeometryCommand,
  PropertyCommand,
} from '../../../bridge/canvas-operations.ts';
import { type CommandSender, createCoalescingSender } from './coalescing-sender.ts';
import type { Schedule } from './schedules.ts';

export interface SenderOptions {
  readonly schedule: Schedule;
  readonly sendOne: (command: CanvasCommand) => void;
}

/** However fast the pointer is, a frame brings one batch with each widget's last place and size. */
export function createFrameBatchedSender({
  sendBatch,
  ...options
}: SenderOptions & {
  readonly sendBatch: (commands: readonly GeometryCommand[]) => void;
}): CommandSender {
  return createCoalescingSender({ ...options, isKept: isFrameBatchedCommand, sendKept: sendBatch });
}

/** Typing sends a property once, when it pauses. */
export function createDebouncedSender(options: SenderOptions): CommandSender {
  return createCoalescingSender({
    ...options,
    isKept: isDebouncedCommand,
    sendKept: (commands) => commands.forEach((command) => options.sendOne(command)),
    waitsForPause: true,
  });
}

function isFrameBatchedCommand(command: CanvasCommand): command is GeometryCommand {
  return command.type === 'SET_POSITION' || command.type === 'SET_SIZE';
}

function isDebouncedCommand(command: CanvasCommand): command is PropertyCommand {
  return debouncedTypes.has(command.type);
}

/** The other properties decide what these may hold, so they go out at once. */
const debouncedTypes: ReadonlySet<CanvasCommandType> = new Set([
  'SET_TEXT',
  'SET_BG_COLOR',
  'SET_VALUE',
  'SET_CHECKED',
  'SET_RADIUS',
  'SET_BORDER_WIDTH',
  'SET_BORDER_COLOR',
  'SET_FONT_SIZE',
  'SET_OPACITY',
  'SET_SHADOW',
  'SET_PADDING',
  'SET_TEXT_ALIGN',
]);
