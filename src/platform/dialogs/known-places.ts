/*
 * Gathers the starting points of a file dialog in a fixed order: the user's own folders, drives,
 * then recent folders.
 */
import { access } from 'node:fs/promises';
import { homedir } from 'node:os';
import type { KnownPlace } from '../../bridge/window-operations.ts';
import type { Folders } from '../folders/folders.ts';

/** Where a file dialog can start. A folder is listed once. */
export async function knownPlaces(
  folders: Pick<Folders, 'desktop' | 'documents'>,
  recentFolders: readonly string[],
): Promise<readonly KnownPlace[]> {
  const places: KnownPlace[] = [
    { kind: 'home', path: homedir() },
    { kind: 'desktop', path: folders.desktop },
    { kind: 'documents', path: folders.documents },
    ...(await drives()).map((path) => ({ kind: 'drive' as const, path })),
    ...recentFolders.map((path) => ({ kind: 'recent' as const, path })),
  ];
  // The first of equal paths wins: a recent folder that is also the desktop stays 'desktop'. Paths
  // are compared exactly, case included.
  return places.filter(({ path }, index) => index === places.findIndex((p) => p.path === path));
}

async function drives(): Promise<string[]> {
  if (process.platform !== 'win32') return [];
  const letters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'].map((letter) => `${letter}:\\`);
  // Each failure becomes false, so one absent drive doesn't reject the whole list. The answers
  // keep the order of the letters, which the filter below relies on.
  const exists = await Promise.all(
    letters.map((path) =>
      access(path).then(
        () => true,
        () => false,
      ),
    ),
  );
  return letters.filter((_, index) => exists[index]);
}
