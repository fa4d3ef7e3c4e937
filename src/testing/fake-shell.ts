/*
 * Implements the shell without showing anything. Each window that open makes is added to windows,
 * where a test reads its log and calls the callbacks in its options. The place and the mode live
 * inside fakeWindow: move and setMode change them, and place reads them back. fakeWindow can also
 * be used alone.
 */
import type {
  OpenShell,
  Rect,
  ShellOptions,
  ShellWindow,
  WindowMode,
} from '../platform/shell/shell.ts';

export interface FakeWindow extends ShellWindow {
  /** Tests call its events in place of the user. */
  readonly options: ShellOptions;
  /** What was done to the window, such as "load http://..." or "setProgress 30". */
  readonly log: readonly string[];
}

export interface FakeShell {
  readonly open: OpenShell;
  readonly windows: readonly FakeWindow[];
}

export interface ShellScript {
  readonly workArea?: Rect;
  /** What the page's functions answer. A promise keeps the caller waiting. */
  readonly answer?: (name: string) => unknown;
}

/** Windows that exist on paper only. */
export function fakeShell(script: ShellScript = {}): FakeShell {
  const windows: FakeWindow[] = [];
  return {
    windows,
    async open(options) {
      const window = fakeWindow(script, options);
      windows.push(window);
      return window;
    },
  };
}

const plainWindow: ShellOptions = {
  url: 'splash',
  place: { x: 0, y: 0, width: 1280, height: 800 },
  dataDir: '/data',
};

export function fakeWindow(script: ShellScript = {}, options = plainWindow): FakeWindow {
  const { workArea = { x: 0, y: 0, width: 1920, height: 1040 }, answer = () => undefined } = script;
  // Begins with the opening; move and setMode change the window without a note here.
  const log = [`open ${options.url}`];
  let place = options.place;
  let mode: WindowMode = 'normal';
  const note = (...words: unknown[]) => void log.push(words.join(' '));
  return {
    options,
    log,
    frame: 'system',
    program: 'fake',
    workArea: async () => workArea,
    place: async () => ({ ...place, mode }),
    async move(to) {
      // Fields that the move doesn't give keep their value.
      place = { ...place, ...to };
    },
    async setMode(next) {
      mode = next;
      // Comes after the change, so a listener that asks for the place sees the new mode.
      options.onModeChanged?.(next);
    },
    focus: async () => note('focus'),
    load: async (url) => note('load', url),
    async call(name, ...args) {
      // Arguments are noted as JSON, so a call of greet with the text Bo and the number 2 reads:
      // greet "Bo" 2.
      note(name, ...args.map((arg) => JSON.stringify(arg)));
      return answer(name);
    },
    edit: async (command) => note('edit', command),
    capture: async () => new Uint8Array(),
    async close() {
      note('close');
      options.onGone?.('closed');
    },
  };
}
