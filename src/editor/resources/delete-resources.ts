import { errorText } from '../../base/error-text.ts';
import { fileNameOf } from '../../base/file-name.ts';
import { firstNames } from '../../base/first-names.ts';
import type { HostFailure, HostResult } from '../../bridge/host-result.ts';
import type { OutsideProject } from '../../bridge/image-operations.ts';
import { collectFontUsage } from '../../model/resources/font-usage.ts';
import { unusedFiles } from '../../model/resources/unused-files.ts';
import { readI18n } from '../../model/texts/languages.ts';
import { listAllImages } from '../controls/images/list-all-images.ts';
import { t } from '../i18n/texts.ts';
import { askHost, host } from '../state/ask-host.ts';
import { design, designStore } from '../state/design-store.ts';
import { loadImageSettings } from '../state/image-settings-changes.ts';
import { fontUseText } from '../state/missing-fonts.ts';
import { openProjectDir } from '../state/open-project-dir.ts';
import { type ResourceKind, resourceKinds } from './resource-kinds.ts';
import { imageUsage } from './use-usage.ts';

export interface DeletedResources {
  readonly projectDir: string;
  /** Paths below the folder of all resources of the kind, like `files`. */
  readonly folders: readonly string[];
  readonly files: readonly string[];
}

interface ResourcePaths {
  readonly relativePaths: readonly string[];
}

/** The files, also in the folders, that this project names or another one that shares them. */
export async function findUsedResources(
  kind: ResourceKind,
  { projectDir, folders, files }: DeletedResources,
): Promise<HostResult<ResourcePaths>> {
  const inFolders = await Promise.all(
    folders.map((folder) => findFilesIn(kind, projectDir, folder)),
  );
  const paths = [...files, ...inFolders.flat()];
  const answer = await findUnusedResources(paths);
  if (!answer.success) return answer;
  const unused = new Set(answer.relativePaths);
  return { success: true, relativePaths: paths.filter((path) => !unused.has(path)) };
}

/** A file with those that would miss it, as far as they belong to this project. */
export function describeUse(kind: ResourceKind, file: string): string {
  const state = designStore.getState();
  if (kind === 'font') {
    const sources = collectFontUsage(state.kzProject).get(file);
    return sources ? fontUseText({ file, sources }, readI18n(state.kzProject).languages) : file;
  }
  const users = imageUsage(state).get(file) ?? [];
  const names = users.map(({ screenName, varName }) => [screenName, varName].join(' › '));
  const sources = firstNames(names, 5);
  return sources ? t('logs.font.missingFileEntry', { file, sources }) : file;
}

/** The files that neither this project names nor another one that shares them. */
export async function findUnusedResources(
  paths: readonly string[],
): Promise<HostResult<ResourcePaths>> {
  const { kzProject, projectFilePath, imageSettingsMap } = designStore.getState();
  const unused = kzProject ? unusedFiles(paths, kzProject, imageSettingsMap) : [];
  if (!projectFilePath || unused.length === 0) return { success: true, relativePaths: [] };
  return askHost((api) => api.findUnusedByOtherVersions(projectFilePath, unused));
}

/** Of fonts only those that the project lists: it has them all in one folder. */
async function findFilesIn(
  kind: ResourceKind,
  projectDir: string,
  folder: string,
): Promise<readonly string[]> {
  if (kind === 'image') {
    return (await listAllImages(projectDir, folder)).map(({ relativePath }) => relativePath);
  }
  const { fonts = [] } = designStore.getState().kzProject?.assets ?? {};
  return fonts.filter((path) => path.startsWith(`${folder}/`));
}

/**
 * Ends at the first item that can't be deleted, and answers why. What is gone then stays gone. A
 * folder with other files in it stays as well, which is also answered.
 */
export function deleteResources(
  kind: ResourceKind,
  resources: DeletedResources,
): Promise<string | undefined> {
  return deleteAndTell(kind, resources, (path) => {
    design.addLog(t(`logs.${kind}.deleted`, { name: path }));
    if (kind === 'font' && isFontInUse(path)) {
      design.addLog(t('logs.font.deletedButStillUsed', { name: path }), 'warn');
    }
  });
}

/** Deletes files that nobody misses: one line tells how many they were. */
export async function deleteUnusedResources(
  kind: ResourceKind,
  projectDir: string,
  files: readonly string[],
): Promise<string | undefined> {
  let count = 0;
  const error = await deleteAndTell(kind, { projectDir, folders: [], files }, () => count++);
  if (count > 0) design.addLog(t(`logs.${kind}.deletedUnused`, { count }));
  return error;
}

async function deleteAndTell(
  kind: ResourceKind,
  { projectDir, folders, files }: DeletedResources,
  onDeleted: (path: string) => void,
): Promise<string | undefined> {
  const { assets, deleteFile, deleteFolder } = resourceKinds[kind];
  const gone: string[] = [];
  const kept: string[] = [];
  const deleteAll = async () => {
    for (const relativePath of folders) {
      const answer = await deleteFolder(host(), { projectDir, relativePath });
      if (!answer.success) return reasonOf(answer);
      gone.push(relativePath);
      const name = fileNameOf(relativePath);
      if (answer.others) {
        kept.push(t('resource.folderKept', { name, files: firstNames(answer.others, 5) }));
      } else {
        design.addLog(t('resource.folderDeleted', { name }));
      }
    }
    for (const relativePath of files) {
      const answer = await deleteFile(host(), { projectDir, relativePath });
      if (!answer.success) return reasonOf(answer);
      gone.push(relativePath);
      onDeleted(relativePath);
    }
    return undefined;
  };
  const error = await deleteAll().catch(errorText);
  for (const text of kept) design.addLog(text, 'warn');
  if (error) design.addLog(`${t('resource.deleteFailed')}: ${error}`, 'error');
  if (openProjectDir() === projectDir) design.forgetAssets(assets, gone);
  if (kind === 'image') await loadImageSettings(projectDir);
  return [...kept, error].filter(Boolean).join('; ') || undefined;
}

function reasonOf(failure: HostFailure | OutsideProject): string {
  if ('outsidePath' in failure) return t('resource.outsideProject', { path: failure.outsidePath });
  return failure.error || t('resource.deleteFailed');
}

function isFontInUse(path: string): boolean {
  return collectFontUsage(designStore.getState().kzProject).has(path);
}
