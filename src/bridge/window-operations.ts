import type { DialogAnswer, DialogQuestion } from './dialog-questions.ts';
import type { HostResult } from './host-result.ts';
import type { Kinds, Unsubscribe } from './operation.ts';

/** Who draws the title bar: 'none' leaves it to the page, 'system' has drawn one already. */
export type WindowFrame = 'none' | 'system';

/** Tarnwick has ended, or another page has taken this one's place. */
export type HostLoss = 'hostLost' | 'replaced';

export interface FolderEntry {
  readonly name: string;
  readonly path: string;
  readonly isFolder: boolean;
  readonly size: number;
  readonly modifiedAt: number;
}

export interface FolderListing {
  readonly path: string;
  /** Absent at the top. */
  readonly parent?: string;
  readonly entries: readonly FolderEntry[];
}

export interface KnownPlace {
  readonly kind: 'home' | 'desktop' | 'documents' | 'drive' | 'recent';
  readonly path: string;
}

/** What the window itself needs from the host. No part of the public `api`. */
export interface WindowOperations {
  getWindowFrame(): Promise<WindowFrame>;
  /** The page's storage belongs to the server's port, so the host keeps a copy. */
  keepPageStorage(entries: Readonly<Record<string, string>>): void;
  /** Moves the window while its title bar is dragged. */
  moveWindowBy(dx: number, dy: number): void;
  /** The page shows this project file now, or none. "Save as" takes its resources along. */
  setOpenProject(filePath: string | null): void;
  /** The next save may replace what somebody else has written to the file. */
  allowOverwrite(filePath: string): void;
  /** Nobody waits for the assistant's command with this id any more: it must not begin. */
  onMcpCommandDropped(listener: (id: string) => void): Unsubscribe;
  /** Told by the page's own end of the connection. */
  onHostLost(listener: (loss: HostLoss) => void): Unsubscribe;
  onDialogAsked(listener: (question: DialogQuestion) => void): Unsubscribe;
  answerDialog(id: string, answer: DialogAnswer): void;
  /** Without a path: the user's documents. */
  listFolder(path?: string): Promise<HostResult<FolderListing>>;
  createFolder(parent: string, name: string): Promise<HostResult<{ path: string }>>;
  getKnownPlaces(): Promise<readonly KnownPlace[]>;
}

export const windowOperations: Kinds<WindowOperations> = {
  getWindowFrame: 'request',
  keepPageStorage: 'notice',
  moveWindowBy: 'notice',
  setOpenProject: 'notice',
  allowOverwrite: 'notice',
  onMcpCommandDropped: 'subscription',
  onHostLost: 'subscription',
  onDialogAsked: 'subscription',
  answerDialog: 'notice',
  listFolder: 'request',
  createFolder: 'request',
  getKnownPlaces: 'request',
};
