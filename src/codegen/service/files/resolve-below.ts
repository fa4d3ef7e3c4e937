import { resolveInside } from '../../../platform/files/resolve-inside.ts';

/** The absolute path of a file below one folder of the project; absent for any other path. */
export function resolveBelow(
  projectDir: string,
  folder: 'custom' | 'generated/font' | 'generated/image' | 'generated/storage_export',
  path: string,
): string | undefined {
  const start = `${folder}/`;
  const relativePath = path.replaceAll('\\', '/');
  if (!relativePath.startsWith(start)) return undefined;
  try {
    return resolveInside(resolveInside(projectDir, folder), relativePath.slice(start.length));
  } catch {
    return undefined;
  }
}
