import { existsSync } from 'node:fs';
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { GeneratedFile } from '../bridge/codegen-operations.ts';
import type { ScaffoldRequest } from '../bridge/project-operations.ts';
import type { Scaffold } from '../codegen/core/lvgl-profile.ts';
import { addToCodegenManifest } from '../codegen/service/files/codegen-manifest.ts';
import { projectFileExtension } from '../model/project/project-file-name.ts';
import { resolveEntryInside } from '../platform/files/change-inside.ts';
import { copyFolder, type CopyGaps } from '../platform/files/copy-folder.ts';
import { removeWhenFree } from '../platform/files/remove-when-free.ts';
import { replaceFile } from '../platform/files/replace-file.ts';
import { findBelow } from '../platform/files/resolve-inside.ts';
import { sameNameKey } from '../platform/files/same-file.ts';
import { toProjectText } from './project-file.ts';

/** Makes the C side of a new project, as its LVGL version wants it. */
export type BuildScaffold = (options: ScaffoldOptions) => Promise<Scaffold>;

export type ScaffoldOptions = Pick<ScaffoldRequest, 'projectName' | 'projectData' | 'lvglVersion'>;

export interface NewProjectFiles {
  /** The project file. */
  readonly filePath: string;
  /** With a template only. */
  readonly resourceGaps?: CopyGaps;
}

/** Makes the folder of a new project. A failure leaves none. */
export async function writeNewProject(
  projectDir: string,
  request: ScaffoldRequest,
  scaffold: Scaffold,
): Promise<NewProjectFiles> {
  await makeNewFolder(projectDir);
  try {
    return await fillNewProject(projectDir, request, scaffold);
  } catch (error) {
    await removeWhenFree(projectDir).catch(() => {});
    throw error;
  }
}

async function fillNewProject(
  projectDir: string,
  { projectName, projectData, templateProjectPath }: ScaffoldRequest,
  { dirs, files, customFiles }: Scaffold,
): Promise<NewProjectFiles> {
  const filePath = join(projectDir, `${projectName}${projectFileExtension}`);
  await replaceFile(filePath, toProjectText(projectData));
  await writeFile(join(projectDir, '.gitignore'), gitignore);

  const resourceGaps =
    templateProjectPath && existsSync(templateProjectPath)
      ? await copyResources(dirname(templateProjectPath), projectDir)
      : undefined;
  for (const dir of [...assetDirs, ...dirs]) {
    const path = findBelow(projectDir, dir);
    if (path) await mkdir(path, { recursive: true });
  }
  // The template's own code is there by now and stays.
  const written = await writeAbsentFiles(projectDir, [...files, ...customFiles]);
  // Nobody has edited them yet.
  addToCodegenManifest(projectDir, written);
  return { filePath, resourceGaps };
}

/** Overwrites nothing; answers the files that it wrote. */
export async function writeAbsentFiles(
  projectDir: string,
  files: readonly GeneratedFile[],
): Promise<readonly GeneratedFile[]> {
  const written: GeneratedFile[] = [];
  for (const file of files) {
    const { relativePath, content } = file;
    if (existsSync(join(projectDir, relativePath))) continue;
    const path = resolveEntryInside(projectDir, relativePath);
    await mkdir(dirname(path), { recursive: true });
    try {
      await writeFile(path, content, { flag: 'wx' });
      written.push(file);
    } catch (error) {
      if (!isAlreadyThere(error)) throw error;
    }
  }
  return written;
}

/**
 * Makes a folder that nobody else has: of two projects made at the same moment under one name, one
 * gets it.
 */
async function makeNewFolder(dir: string): Promise<void> {
  await mkdir(dirname(dir), { recursive: true });
  try {
    await mkdir(dir);
  } catch (error) {
    throw isAlreadyThere(error) ? new Error(`Directory already exists: ${dir}`) : error;
  }
}

const isAlreadyThere = (error: unknown) => (error as NodeJS.ErrnoException).code === 'EEXIST';

const assetDirs = ['assets/images', 'assets/videos', 'assets/fonts'];

/** What a project file needs beside it and nobody generates. */
export const isProjectResource = (path: string): boolean =>
  /^(assets|custom)(\/|$)/.test(sameNameKey(path));

/**
 * Takes the resources of a project along. Files that the project only links to
 * stay outside: the next export of the copy would take them for its own.
 */
export const copyResources = (fromDir: string, toDir: string): Promise<CopyGaps> =>
  copyFolder(fromDir, toDir, { isWanted: isProjectResource, keepsLinksOut: true });

const gitignore = `# Tarnwick build / cache output (regenerated automatically)
/simulator/build/
/simulator/.kz54/
/.kz54/
# legacy build locations
/build/
# build files as they were before an update
/simulator/*.bak*

# Crash-recovery file written by autosave
*.autosave

# OS / editor noise
Thumbs.db
Desktop.ini
.DS_Store
*.swp
*~
`;
