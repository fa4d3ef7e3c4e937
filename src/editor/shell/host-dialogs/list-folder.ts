import type { HostResult } from '../../../bridge/host-result.ts';
import type { FolderListing, KnownPlace } from '../../../bridge/window-operations.ts';
import { errorText } from '../../../base/error-text.ts';
import { hostWindow } from '../../state/host-window.ts';

export interface FoundFolder {
  readonly listing: FolderListing;
  /** The folder's place among the wanted ones. */
  readonly index: number;
}

/** The first folder that can be read. An absent path stands for the user's documents. */
export async function firstFolder(
  paths: readonly (string | undefined)[],
): Promise<FoundFolder | { readonly error: string }> {
  const errors: string[] = [];
  for (const [index, path] of paths.entries()) {
    const answer = await listFolder(path);
    if (answer.success) return { listing: answer, index };
    errors.push(answer.error);
  }
  return { error: errors[0] ?? '' };
}

async function listFolder(path: string | undefined): Promise<HostResult<FolderListing>> {
  try {
    return (await hostWindow()?.listFolder(path)) ?? { success: false, error: 'no host' };
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}

/** Without them the dialog still works. */
export async function listPlaces(): Promise<readonly KnownPlace[]> {
  try {
    return (await hostWindow()?.getKnownPlaces()) ?? [];
  } catch {
    return [];
  }
}
