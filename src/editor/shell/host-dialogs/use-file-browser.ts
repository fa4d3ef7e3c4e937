import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { errorText } from '../../../base/error-text.ts';
import type { HostResult } from '../../../bridge/host-result.ts';
import type { FolderEntry, FolderListing, KnownPlace } from '../../../bridge/window-operations.ts';
import { hostWindow } from '../../state/host-window.ts';
import { isSameName, splitPath } from './file-paths.ts';

/** A failure of ours, beside those of the system. */
export const otherFileType = 'other-file-type';

/** Where a file dialog is, and what is chosen there. */
export function useFileBrowser(defaultPath: string) {
  const [places, setPlaces] = useState<readonly KnownPlace[]>([]);
  const [listing, setListing] = useState<FolderListing>();
  const [failure, setFailure] = useState<FolderFailure>();
  /** Stays until its folder is shown: nothing else may be taken for it. */
  const [typedPath, setTypedPath] = useState<string>();
  const [selected, setSelected] = useState<readonly string[]>([]);
  const [fileName, setFileName] = useState('');
  // A slow folder may answer after the next one.
  const lastRequest = useRef(0);

  const forgetTyped = () => {
    setFailure(undefined);
    setTypedPath(undefined);
  };
  /** Shows the first folder that can be read, and answers what it has chosen in it. */
  const open = async (
    paths: readonly (string | undefined)[],
    nameIn: (path?: string) => string,
    isWanted?: FileTest,
  ): Promise<FolderEntry | undefined> => {
    const request = ++lastRequest.current;
    const found = await firstFolder(paths);
    if (request !== lastRequest.current) return undefined;
    if ('error' in found) {
      setFailure(found);
      return undefined;
    }
    const name = nameIn(paths[found.index]);
    const { entries } = found.listing;
    const entry =
      entries.find((each) => each.name === name) ??
      entries.find((each) => isSameName(each.name, name));
    setListing(found.listing);
    if (name && isWanted && !(entry && isWanted(entry))) {
      // What was typed stays, to be corrected.
      setSelected([]);
      setFailure({ path: paths[0] ?? '', error: entry ? otherFileType : 'ENOENT' });
      return undefined;
    }
    forgetTyped();
    setSelected([entry?.name ?? name]);
    if (name) setFileName(name);
    return entry;
  };
  /** Who types a path isn't led elsewhere by a folder that comes late. */
  const callOff = () => {
    lastRequest.current++;
    forgetTyped();
  };
  const openFolder = (path: string) => void open([path], () => '');
  /** The path of a file chooses the file; a bare file name is looked for in the other folders. */
  const openPath = (
    path: string,
    otherwise: readonly (string | undefined)[] = [],
    isWanted?: FileTest,
  ) => {
    const { folder, name } = splitPath(path);
    const paths = folder ? [path, folder] : [];
    const nameIn = (found?: string) => (folder && found === path ? '' : name);
    return open([...paths, ...otherwise], nameIn, isWanted);
  };
  /**
   * A path that must be a folder's doesn't lead to the one around it. Without a test for files, one
   * can be named that is yet to be made.
   */
  const openTyped = (path: string, wanted?: 'folder' | FileTest) => {
    setTypedPath(path);
    return wanted === 'folder' ? open([path], () => '') : openPath(path, [], wanted);
  };

  const start = useEffectEvent((known: readonly KnownPlace[]) => {
    setPlaces(known);
    if (lastRequest.current > 0) return;
    const recent = known.filter(({ kind }) => kind === 'recent').map(({ path }) => path);
    void openPath(defaultPath, [...recent, undefined]);
  });
  useEffect(() => {
    void listPlaces().then(start);
  }, []);

  return {
    places,
    listing,
    failure,
    typedPath,
    selected,
    select(names: readonly string[]) {
      forgetTyped();
      setSelected(names);
    },
    fileName,
    setFileName,
    openFolder,
    openPath,
    openTyped,
    callOff,
  };
}

type FileTest = (entry: FolderEntry) => boolean;

interface FoundFolder {
  readonly listing: FolderListing;
  /** The folder's place among the wanted ones. */
  readonly index: number;
}

/** Why a path can't be shown, or chosen. */
interface FolderFailure {
  readonly path: string;
  readonly error: string;
}

/** The first folder that can be read. An absent path stands for the user's documents. */
async function firstFolder(
  paths: readonly (string | undefined)[],
): Promise<FoundFolder | FolderFailure> {
  const errors: string[] = [];
  for (const [index, path] of paths.entries()) {
    const answer = await listFolder(path);
    if (answer.success) return { listing: answer, index };
    errors.push(answer.error);
  }
  return { path: paths[0] ?? '', error: errors[0] ?? '' };
}

async function listFolder(path: string | undefined): Promise<HostResult<FolderListing>> {
  try {
    return (await hostWindow()?.listFolder(path)) ?? { success: false, error: 'no host' };
  } catch (error) {
    return { success: false, error: errorText(error) };
  }
}

/** Where the user may want to begin. Without these places the dialog still works. */
async function listPlaces(): Promise<readonly KnownPlace[]> {
  try {
    return (await hostWindow()?.getKnownPlaces()) ?? [];
  } catch {
    return [];
  }
}
