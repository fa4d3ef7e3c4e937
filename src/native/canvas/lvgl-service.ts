/*
 * Carries out canvas commands by calling the native library, and keeps the map that leads from a
 * widget id to its native handle. A command is checked first, then dispatched by its type, and
 * whatever throws on the way becomes a failed reply instead of reaching the caller. Starting
 * initialises the library and a timer that tells it how much time has passed. Stopping ends both
 * and empties the map, so that no handle of one run is used in the next.
 */
import { nowMs } from '../../base/clock.ts';
import { errorText } from '../../base/error-text.ts';
import type {
  CanvasCommand,
  CanvasFrame,
  GeometryCommand,
} from '../../bridge/canvas-operations.ts';
import { refusalOf } from './command-checks.ts';
import type { LVGLBridge } from './lvgl-bridge.ts';
import { type CommandOf, libraryCall, type WidgetCommand } from './widget-calls.ts';

/**
 * About 30 ticks a second. The library is told the measured time, not this number.
 */
const canvasTickMs = 33;

/**
 * When rejected is false, something threw, and the library may already have done part of the work.
 */
export type CommandReply =
  | { readonly success: true; readonly data: object }
  /** Rejected: refused before the library was touched, which says nothing about its health. */
  | { readonly success: false; readonly error: string; readonly rejected: boolean };

/** Carries out the page's commands on the native canvas. */
export class LVGLService {
  readonly #bridge: LVGLBridge;
  /**
   * Has to mirror the objects that exist in the library: an entry left behind would hand out a
   * dead handle.
   */
  readonly #widgets = new Map<string, NativeWidget>();
  #tickTimer?: NodeJS.Timeout;
  #lastTickTime = 0;

  constructor(bridge: LVGLBridge) {
    this.#bridge = bridge;
  }

  preload(): void {
    this.#bridge.load();
  }

  isRunning(): boolean {
    return this.#bridge.isInitialized();
  }

  handleCommand(command: CanvasCommand): CommandReply {
    try {
      const refusal = this.validateCommand(command);
      if (refusal) return { success: false, error: refusal, rejected: true };
      // Commands that return nothing still answer with an object as their data.
      return { success: true, data: this.#execute(command) ?? {} };
    } catch (error) {
      console.error('[LVGLService] Command error:', errorText(error));
      return { success: false, error: errorText(error), rejected: false };
    }
  }

  validateCommand(command: CanvasCommand): string | undefined {
    return refusalOf(command, {
      isRunning: this.isRunning(),
      hasWidget: (widgetId) => this.#widgets.has(widgetId),
    });
  }

  start(width: number, height: number): void {
    if (this.isRunning()) {
      console.log('[LVGLService] Already running, reinitializing...');
      // Also empties the widget map, so the page has to create its widgets again after a second
      // start.
      this.stop();
    }
    this.#bridge.init(width, height);
    // Set before the timer starts, or the first tick would count the time since the previous run.
    this.#lastTickTime = nowMs();
    this.#tickTimer = setInterval(() => this.onTick(), canvasTickMs);
    console.log(`[LVGLService] Started: ${width}x${height}`);
  }

  stop(): void {
    // Goes first, and also when the library isn't running, so that no tick comes after deinit.
    clearInterval(this.#tickTimer);
    if (!this.isRunning()) return;
    this.#bridge.deinit();
    this.#widgets.clear();
    console.log('[LVGLService] Stopped');
  }

  onTick(): void {
    const now = nowMs();
    try {
      // Timers fire late under load: after 50 ms the library is told 50, not 33, and animations
      // keep their pace.
      this.#bridge.library.tick(now - this.#lastTickTime);
    } catch (error) {
      console.error('[LVGLService] Tick error:', error);
    }
    // Moves on after a failed tick too, so that the next one doesn't count the same time again.
    this.#lastTickTime = now;
  }

  #execute(command: CanvasCommand): object | void {
    switch (command.type) {
      case 'INIT_CANVAS':
        return this.start(command.width, command.height);
      case 'STOP':
        return this.stop();
      case 'GET_FRAME':
        return this.#frame();
      case 'CREATE_WIDGET':
        return this.#createWidget(command);
      case 'DELETE_WIDGET':
        return this.#deleteWidget(command);
      case 'SET_PARENT':
        return this.#setParent(command.widgetId, command.parentId);
      case 'CLEAR_SCREEN':
        return this.#clearScreen();
      case 'MOUSE_EVENT':
        return this.#sendMouseEvent(command);
      case 'BATCH_COMMANDS':
        return this.#runBatch(command.commands);
      default:
        // An unknown type ends here as well: the lookup throws, and handleCommand answers with a
        // failure that isn't a rejection.
        return this.#callForWidget(command);
    }
  }

  #frame(): CanvasFrame {
    const buffer = this.isRunning() ? this.#bridge.library.getFrameBuffer() : new Uint8Array();
    return { ...this.#bridge.getScreenSize(), buffer };
  }

  #createWidget({ widgetId, widgetType, parentId }: CommandOf<'CREATE_WIDGET'>): object {
    const parent = this.#parentHandle(parentId);
    const nativeHandle = this.#bridge.library.createWidget(parent, widgetType);
    // Zero is no object. Throwing before the map is touched leaves the id unregistered.
    if (nativeHandle === 0n) throw new Error(`Failed to create widget: ${widgetType}`);
    this.#widgets.set(widgetId, { handle: nativeHandle, parentId });
    console.log(`[LVGLService] Created widget: ${widgetId} (${widgetType}) -> ${nativeHandle}`);
    return { nativeHandle };
  }

  #deleteWidget(command: CommandOf<'DELETE_WIDGET'>): void {
    // Comes before forgetting, because the call needs the handle from the map. If it throws, the
    // entry stays.
    this.#callForWidget(command);
    this.#forget(command.widgetId);
    console.log(`[LVGLService] Deleted widget: ${command.widgetId}`);
  }

  /** What was inside has gone as well, and LVGL crashes on the handle of a deleted object. */
  #forget(widgetId: string): void {
    this.#widgets.delete(widgetId);
    // With b inside a and c inside b, forgetting a finds b, and that call finds c. Each entry is
    // removed before its children are sought, so even a circle of parents ends. A Map allows
    // deletion while it is iterated.
    for (const [id, { parentId }] of this.#widgets) if (parentId === widgetId) this.#forget(id);
  }

  #setParent(widgetId: string, parentId?: string): void {
    const widget = this.#widgets.get(widgetId);
    if (!widget) return;
    this.#bridge.library.setParent(widget.handle, this.#parentHandle(parentId));
    // Recorded only after the library has moved the object, since deletion follows these parent
    // ids.
    this.#widgets.set(widgetId, { ...widget, parentId });
  }

  /** No parent means the screen. */
  #parentHandle(parentId?: string): bigint {
    // An id that isn't in the map also ends up as 0n.
    return (parentId && this.#widgets.get(parentId)?.handle) || 0n;
  }

  #clearScreen(): void {
    if (!this.isRunning()) return;
    this.#bridge.library.clearScreen();
    this.#widgets.clear();
  }

  #sendMouseEvent({ x, y, pressed }: CommandOf<'MOUSE_EVENT'>): void {
    if (this.isRunning()) this.#bridge.library.sendMouseEvent(x, y, pressed);
  }

  #runBatch(commands: readonly GeometryCommand[]): void {
    if (commands.length === 0) return;
    // The id gives way to the handle, and all other fields pass unchanged: id 'a' with handle 5n
    // and x 10 becomes handle "5" and x 10.
    const entries = commands.map(({ type, widgetId, ...geometry }) => ({
      type,
      // JSON has no 64-bit integers.
      handle: String(this.#widgets.get(widgetId)?.handle),
      ...geometry,
    }));
    this.#bridge.library.batchCommands(JSON.stringify(entries), entries.length);
  }

  #callForWidget(command: WidgetCommand): void {
    // Looked up before the widget, so an unknown type throws even when the widget doesn't exist. A
    // missing widget alone is passed over silently.
    const call = libraryCall(command);
    const widget = this.#widgets.get(command.widgetId);
    if (widget) call(this.#bridge.library, widget.handle);
  }
}

interface NativeWidget {
  readonly handle: bigint;
  readonly parentId?: string;
}
