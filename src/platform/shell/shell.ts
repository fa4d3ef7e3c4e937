import type { WindowFrame } from '../../bridge/window-operations.ts';

export interface Rect {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export type WindowMode = 'normal' | 'minimised' | 'maximised' | 'fullscreen';

export const editCommands = ['copy', 'cut', 'paste', 'select-all'] as const;
export type EditCommand = (typeof editCommands)[number];

/** Shows an address in a window. What a shell can't do rejects with "unsupported". */
export interface ShellWindow {
  readonly frame: WindowFrame;
  /** What shows the window. */
  readonly program: string;
  /** Such as "Chrome/156.0.8078.159". */
  readonly browserVersion?: string;
  /** The display without its task bar. */
  workArea(): Promise<Rect>;
  place(): Promise<Rect & { readonly mode: WindowMode }>;
  move(to: Partial<Rect>): Promise<void>;
  setMode(mode: WindowMode): Promise<void>;
  focus(): Promise<void>;
  load(url: string): Promise<void>;
  /** Calls a function that the page has defined globally, and waits for its answer. */
  call(name: string, ...args: readonly unknown[]): Promise<unknown>;
  /** Edits the focused field as the system's own shortcut would. */
  edit(command: EditCommand): Promise<void>;
  /** PNG of the page, or of a part of it. */
  capture(area?: Rect): Promise<Uint8Array>;
  /** Closes without asking. */
  close(): Promise<void>;
}

export interface ShellOptions extends Partial<WindowEvents> {
  /** Other users can read it in the list of processes: a secret belongs into `load`. */
  readonly url: string;
  readonly place: Rect;
  /** Where the shell keeps its own files. */
  readonly dataDir: string;
}

export interface WindowEvents {
  /** The user wants to close the window. It stays until close() is called. */
  onCloseAsked(): void;
  /** Maximised or restored, also by the system's own buttons. */
  onModeChanged(mode: WindowMode): void;
  /** The page wanted to open this address in a new window. There is none. */
  onLinkOpened(address: string): void;
  /** The page's process has ended. The window still stands, empty. */
  onPageDied(reason: string, exitCode: number): void;
  /** The window has gone, whatever the cause. */
  onGone(cause: 'closed' | 'crashed'): void;
}

export type OpenShell = (options: ShellOptions) => Promise<ShellWindow>;

/** For calls whose failure means nothing but that the window has gone. */
export const tooLate = () => {};
