/*
 * Answers the requests to export, pick, inspect and import component packages. A path in the
 * request is used as it is, and a dialog is asked only where it is missing; closing the dialog
 * gives `canceled`. Exports go to `writePackage` and imports to `importPackageFiles`, while an
 * inspection reads the package and compares it with its own manifest and with the project, without
 * writing. Its hash of the package can go along with a later import, which then refuses a file
 * that has changed. The handlers keep no state between calls.
 */
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { errorText } from '../../base/error-text.ts';
import type {
  ComponentExportManyRequest,
  ComponentExportManyResult,
  ComponentPackageOperations,
  ExportedPackages,
  PackageInspection,
  PackageIssue,
} from '../../bridge/component-package-operations.ts';
import { canceled } from '../../bridge/host-result.ts';
import type { Handlers } from '../../bridge/operation.ts';
import { freeName, numberedFilePath } from '../../model/naming/free-name.ts';
import type { Dialogs } from '../../platform/dialogs/dialogs.ts';
import { orFailure } from '../../platform/files/or-failure.ts';
import { sha256Of, sha256OfFile } from '../../platform/files/sha256.ts';
import { findInfo, findInside } from '../../resources/folders/resource-paths.ts';
import { projectFonts } from '../../resources/fonts/project/font-folder.ts';
import { projectImages } from '../../resources/images/project-images.ts';
import { withEnd } from '../export/export-names.ts';
import { importPackageFiles, mismatchMessage } from './import-package-files.ts';
import {
  isPackedResourcePath,
  isSafePackageFileName,
  type PackedKind,
  validatePackageContent,
} from './package-rules.ts';
import { type PackedFiles, readPackage } from './read-package.ts';
import { writePackage } from './write-package.ts';

const extension = '.kzcomp';
/**
 * Filters want the extension without its dot.
 */
const filters = [{ name: 'KZ54 Component Package', extensions: [extension.slice(1)] }];
const exportTitle = 'Export components';
const importTitle = 'Import components';

/** Carries components from one project to another. */
export function packageHandlers(dialogs: Dialogs): Handlers<ComponentPackageOperations> {
  return {
    componentExport: ({ projectDir, content, defaultFileName, savePath }) =>
      orFailure(async () => {
        const defaultPath = join(projectDir, defaultFileName);
        // An empty path counts as none, so it opens the dialog too.
        const chosen =
          savePath || (await dialogs.saveFile({ title: exportTitle, defaultPath, filters }));
        if (!chosen) return canceled;
        // Added after the choice, so that it holds for a path from the request as well as for one
        // from the dialog.
        const filePath = withEnd(chosen, extension);
        // Project files that can't be packed don't stop the export. They are named in the answer,
        // beside the path.
        const missing = await writePackage(filePath, content, projectDir);
        return { success: true, filePath, ...missing };
      }),

    componentExportMany: (request) =>
      orFailure(async () => {
        const defaultPath = request.projectDir;
        const directory =
          request.directory || (await dialogs.pickFolder({ title: exportTitle, defaultPath }));
        return directory ? exportMany(request, directory) : canceled;
      }),

    componentPickPackages: ({ projectDir: defaultPath }) =>
      orFailure(async () => {
        const choice = { title: importTitle, defaultPath, filters, multiple: true };
        const filePaths = await dialogs.openFile(choice);
        // The dialog gives an empty list when nothing was chosen.
        return filePaths.length > 0 ? { success: true, filePaths } : canceled;
      }),

    componentInspectPackage: ({ projectDir, filePath }) =>
      orFailure(async () => {
        const choice = { title: importTitle, defaultPath: projectDir, filters };
        // Without a choice the first item is undefined, which leads to `canceled`.
        const chosen = filePath || (await dialogs.openFile(choice))[0];
        return chosen ? { success: true, ...(await inspect(chosen, projectDir)) } : canceled;
      }),

    componentImport: (request) => orFailure(() => importPackageFiles(request)),
  };
}

/**
 * Writes the packages one after the other. An item that fails is noted with its reason, and the
 * rest still get their turn.
 */
async function exportMany(
  { projectDir, items }: ComponentExportManyRequest,
  directory: string,
): Promise<ComponentExportManyResult> {
  const files: ExportedPackages['files'][number][] = [];
  const failed: { fileName: string; error: string }[] = [];
  for (const { fileName, content } of items) {
    try {
      // Checked before the name becomes part of a path: `../Card` would lead out of the chosen
      // directory.
      if (!isSafePackageFileName(fileName)) throw new Error(`Unsafe file name: ${fileName}`);
      const pathOf = (name: string) => join(directory, name + extension);
      // Looks on disk for each name it tries: with Card and Card_1 there, the package becomes
      // Card_2. As each one is written before the next is named, two items called Card don't
      // overwrite each other either.
      const filePath = pathOf(freeName(fileName, (name) => existsSync(pathOf(name)), 1));
      const missing = await writePackage(filePath, content, projectDir);
      files.push({ fileName, filePath, ...missing });
    } catch (error) {
      failed.push({ fileName, error: errorText(error) });
    }
  }
  const answer = { directory, files, ...(failed.length > 0 && { failed }) };
  // One written package makes the answer a success, with the failures listed beside it. If none
  // was written, the first failure gives the error, and an empty list of items gives
  // `no-components`.
  return files.length > 0
    ? { success: true, ...answer }
    : { success: false, ...answer, error: failed[0]?.error ?? 'no-components' };
}

/**
 * Both comparisons use the entries of a single read, so the hash, the content and the files found
 * all belong to the same bytes.
 */
async function inspect(filePath: string, projectDir: string): Promise<PackageInspection> {
  const { content, sha256, images, fonts } = await readPackage(filePath);
  const { dependencies } = content.manifest;
  const imageState = await compareFiles('Image', dependencies.images, images, (path) =>
    findInside(projectImages.rootOf(projectDir), path),
  );
  const fontState = await compareFiles('Font', dependencies.fonts, fonts, (path) =>
    findInside(projectFonts.rootOf(projectDir), path),
  );
  // The issues of the content come first. Their limit of 100 doesn't count the wrong hashes of
  // files that follow.
  return {
    filePath,
    content,
    issues: [...validatePackageContent(content), ...imageState.issues, ...fontState.issues],
    presentImages: imageState.present,
    targetImageHashes: imageState.targetHashes,
    presentFonts: fontState.present,
    targetFontHashes: fontState.targetHashes,
    packageSha256: sha256,
  };
}

/** Holds the files of a package against its manifest, and against those of the project. */
async function compareFiles(
  kind: PackedKind,
  described: readonly { readonly path: string; readonly sha256: string }[],
  packed: PackedFiles,
  fileInProject: (path: string) => string | undefined,
) {
  const issues: PackageIssue[] = [];
  const present: string[] = [];
  const targetHashes = new Map<string, string>();
  // A manifest can name a file any number of times.
  const byPath = new Map(described.map((file) => [file.path, file]));
  // Of several records for one path, the last one counts. Paths that can't be those of an image or
  // font are passed over before anything is looked up in the project.
  for (const { path, sha256 } of [...byPath.values()].filter((f) =>
    isPackedResourcePath(kind, f.path),
  )) {
    // A file that is named but not packed leaves the bytes and their hash undefined. It is then
    // not present, and can't mismatch.
    const bytes = await packed.get(path)?.read();
    if (bytes) present.push(path);
    const packedHash = bytes && (await sha256Of(bytes));
    // Without a hash in the manifest there is nothing to compare with, so the file is accepted as
    // it is.
    if (packedHash && sha256 && packedHash !== sha256) {
      const code = kind === 'Image' ? 'image-hash-mismatch' : 'font-hash-mismatch';
      issues.push({ code, message: mismatchMessage(kind, path) });
    }
    for (const [namesake, hash] of await hashesOfNamesakes(path, fileInProject)) {
      // A project file of the same name and content is no conflict and is left out. Numbered
      // namesakes are listed even when equal. If the package lacks the file, whatever the project
      // has under that name is listed.
      if (namesake === path || hash !== packedHash) targetHashes.set(namesake, hash);
    }
  }
  return { issues, present, targetHashes: Object.fromEntries(targetHashes) };
}

/**
 * The file of this name in the project, and then its numbered namesakes: the project may not know of
 * them, and the import would choose one of their names.
 */
async function hashesOfNamesakes(
  path: string,
  fileInProject: (path: string) => string | undefined,
): Promise<ReadonlyMap<string, string>> {
  const hashes = new Map<string, string>();
  // The number of files found is also the next number to try: first the plain path, then 1, then
  // 2. The search ends at the first gap, so with 1 and 3 present, 3 is not seen. It also ends at a
  // folder, or at a path that doesn't lead to a place inside the project.
  for (let namesake = path; ; namesake = numberedFilePath(path, hashes.size)) {
    const file = fileInProject(namesake);
    if (!file || !(await findInfo(file))?.isFile()) return hashes;
    hashes.set(namesake, await sha256OfFile(file));
  }
}
