import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { resolveLvglVersion } from '../model/lvgl/versions.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { projectFileExtension } from '../model/project/project-file-name.ts';
import { repairProject } from '../model/project/repair-project.ts';
import { toNameCharacters } from '../model/project/repair-run.ts';
import { isPlainFile } from '../platform/files/is-plain-file.ts';
import { readTextIfThere } from '../platform/files/read-text-if-there.ts';
import { parseProject } from './project-file.ts';
import type { ScaffoldOptions } from './project-scaffold.ts';

/** What CMake needs to build the simulator. */
const requiredBuildFiles = ['CMakeLists.txt', 'simulator/CMakeLists.txt'];

/** The program that the second one builds, unless the user has written another. */
const programFiles = ['simulator/main.c', 'simulator/orv_ui.h'];

export interface BuildFileInspection {
  /** The project file. */
  readonly filePath: string;
  readonly data: ProjectDocument;
  /** Relative to the project folder. */
  readonly missing: readonly string[];
}

/** The build files that a project lacks. Only one with a simulator folder needs any. */
export function findMissingBuildFiles(filePath: string): readonly string[] {
  const projectDir = dirname(filePath);
  if (!hasSimulator(projectDir)) return [];
  const isMissing = (file: string) => !existsSync(join(projectDir, file));
  const needed = isMissing('simulator/main.c') && buildsMain(projectDir) ? programFiles : [];
  return [...requiredBuildFiles, ...needed].filter(isMissing);
}

function hasSimulator(projectDir: string): boolean {
  const folder = join(projectDir, 'simulator');
  if (!statSync(folder, { throwIfNoEntry: false })?.isDirectory()) return false;
  const names = readdirSync(folder);
  // The device preview makes the folder in every project.
  return names.length === 0 || names.some((name) => !previewFolders.includes(name));
}

const previewFolders = ['.kz54', 'host'];

function buildsMain(projectDir: string): boolean {
  const path = join(projectDir, 'simulator/CMakeLists.txt');
  // In older projects it lies in another folder.
  return !isPlainFile(path) || /[\s(]main\.c\b/.test(readFileSync(path, 'utf8'));
}

/** What a build lacks, which knows the project folder only. None when nothing is missing. */
export async function inspectBuildFiles(
  projectDir: string,
): Promise<BuildFileInspection | undefined> {
  try {
    const name = (await readdir(projectDir)).find((entry) => entry.endsWith(projectFileExtension));
    if (!name) return undefined;
    const filePath = join(projectDir, name);
    const missing = findMissingBuildFiles(filePath);
    if (missing.length === 0) return undefined;
    const parsed = parseProject((await readTextIfThere(filePath)) ?? '');
    return parsed.success ? { filePath, data: parsed.data, missing } : undefined;
  } catch {
    return undefined;
  }
}

/** What the scaffold needs to know of a project that exists already. */
export function scaffoldOptionsOf(document: ProjectDocument): ScaffoldOptions {
  const repaired = repairProject(document);
  const projectData = repaired.ok ? repaired.project : document;
  return {
    // It becomes the name of the CMake project.
    projectName: toNameCharacters(projectData.projectInfo.name) || 'project',
    projectData,
    lvglVersion: resolveLvglVersion(projectData.lvglVersion).id,
  };
}
