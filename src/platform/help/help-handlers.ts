/*
 * Answers the help menu's requests from two sources: documents in the shipped folder and addresses
 * fixed by the build. A file name coming from the page passes through `findDocument`, which yields
 * a full path or undefined, and the handlers turn undefined into a failure result instead of
 * throwing.
 */
import { existsSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { AboutInfo, Addresses, HelpOperations } from '../../bridge/help-operations.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import type { Handlers } from '../../bridge/operation.ts';
import type { Folders } from '../folders/folders.ts';
import type { System } from '../system/system.ts';

export interface HelpContext {
  readonly folders: Pick<Folders, 'shipped'>;
  readonly system: System;
  readonly addresses: Addresses;
  /** Asked each time: some versions are known only once the window is open. */
  readonly about: () => AboutInfo;
}

export function helpHandlers({
  folders,
  system,
  addresses,
  about,
}: HelpContext): Handlers<HelpOperations> {
  const document = (folder: string, fileName: string) =>
    findDocument(join(folders.shipped, folder), fileName);
  const openAddress = (address?: string) => (address ? system.openLink(address) : noAddress);
  return {
    getVersion: () => about().version,
    // `addresses` comes after the spread, so it wins over a field of that name in what `about`
    // returns.
    getAboutInfo: () => ({ ...about(), addresses }),
    openHelp(fileName) {
      const manual = document('manual', fileName);
      return manual ? system.openPath(manual) : { success: false, error: 'Manual not found' };
    },
    openRepo: () => openAddress(addresses.repository),
    openForum: () => openAddress(addresses.forum),
    // The `&&` passes a missing address on as it is; without it the template would produce
    // "mailto:undefined", which counts as an address.
    openEmail: () => openAddress(addresses.supportMail && `mailto:${addresses.supportMail}`),
    getLicenseText: (fileName) =>
      readDocument(document('licenses', fileName), 'License file not found'),
    getChangelogText: (fileName) =>
      readDocument(document('changelog', fileName), 'Changelog file not found'),
  };
}

const noAddress: HostResult = { success: false, error: 'this build names no address' };

/** Only what lies in the folder itself: a name that leads elsewhere is no document. */
function findDocument(folder: string, fileName: string): string | undefined {
  // The form is checked before the join, because `join` would resolve a ".." and leave the folder.
  if (!bareFileName.test(fileName)) return undefined;
  const path = join(folder, fileName);
  return existsSync(path) ? path : undefined;
}

/**
 * Needs at least one character, no dot in front, and no slash, backslash or colon anywhere.
 * "LICENSES.txt" passes; "", ".." and "../a.txt" do not.
 */
const bareFileName = /^(?!\.)[^/\\:]+$/;

async function readDocument(
  path: string | undefined,
  notFound: string,
): Promise<HostResult<{ content: string }>> {
  if (!path) return { success: false, error: notFound };
  return { success: true, content: await readFile(path, 'utf8') };
}
