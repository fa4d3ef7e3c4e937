import type { StorageMedium } from './storage-medium.ts';

/** The medium that "Add medium" appends. */
export function newStorageMedium(media: readonly StorageMedium[] = []): StorageMedium {
  let number = media.length + 1;
  while (media.some(({ id }) => id === `media_${number}`)) number++;
  const letter = [...'0123456789'].find(
    (digit) => !media.some((medium) => medium.letter === digit),
  );
  return { id: `media_${number}`, name: `Medium ${number}`, letter: letter ?? '0', rootDir: '' };
}

export interface StorageMediumIssue {
  readonly id: string;
  readonly code: 'name-empty' | 'letter-invalid' | 'letter-duplicate';
}

export function storageMediaIssues(
  media: readonly StorageMedium[] = [],
): readonly StorageMediumIssue[] {
  return media.flatMap(({ id, name, letter }, index) => {
    const issues: StorageMediumIssue[] = [];
    if (name.trim() === '') issues.push({ id, code: 'name-empty' });
    if (!/^[A-Za-z0-9]$/.test(letter)) issues.push({ id, code: 'letter-invalid' });
    else if (media.slice(0, index).some((earlier) => earlier.letter === letter)) {
      issues.push({ id, code: 'letter-duplicate' });
    }
    return issues;
  });
}

export function findStorageMedium(
  media: readonly StorageMedium[] | undefined,
  id: string | undefined,
): StorageMedium | undefined {
  return id ? media?.find((medium) => medium.id === id) : undefined;
}

/** Where the product finds a file. A drive letter typed into the path is ignored. */
export function storageFullPath({ letter, rootDir }: StorageMedium, path: string): string {
  const pathOnMedium = path.trim().replace(/^[A-Za-z0-9]:(?=[\\/])/, '');
  const segments = `${rootDir}/${pathOnMedium}`.split(/[\\/]/).filter((segment) => segment);
  return `${letter}:/${segments.join('/')}`;
}

/** Where the product finds a file that may lie on no medium. Nothing when its medium is missing. */
export function resolveMediumPath(
  media: readonly StorageMedium[],
  mediumId: string | undefined,
  path: string,
): string | undefined {
  if (!mediumId) return path;
  const medium = findStorageMedium(media, mediumId);
  return medium && storageFullPath(medium, path);
}
