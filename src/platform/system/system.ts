import type { HostResult } from '../../bridge/host-result.ts';

/** Hands things over to the programs that the user has for them. */
export interface System {
  /** A file opens in its program, a folder in the file manager. */
  openPath(path: string): Promise<HostResult>;
  /** Opens the folder that holds the path. */
  showInFolder(path: string): Promise<HostResult>;
  /** A web page or a mail address. Anything else is refused. */
  openLink(address: string): Promise<HostResult>;
}
