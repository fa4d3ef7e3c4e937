import type { HostResult } from '../bridge/host-result.ts';
import type { System } from '../platform/system/system.ts';

export interface FakeSystem extends System {
  /** Every path and address that was to be opened. */
  readonly opened: readonly string[];
}

/** A machine on which everything opens, or nothing with the given error. */
export function fakeSystem(error?: string): FakeSystem {
  const opened: string[] = [];
  const open = async (target: string): Promise<HostResult> => {
    opened.push(target);
    return error === undefined ? { success: true } : { success: false, error };
  };
  return { opened, openPath: open, showInFolder: open, openLink: open };
}
