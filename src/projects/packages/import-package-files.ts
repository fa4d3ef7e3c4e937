/*
 * Copies chosen images and fonts from a package into a project in two phases. The first reads and
 * checks the package, and plans for each kind which files to write, which are already there and
 * which the package lacks. The second carries out the plan inside allOrNothing, where the steps
 * register how to take themselves back. Files come before the image settings and font records that
 * belong to them. A changed package or missing files come back as results, while the other
 * refusals are thrown.
 */
import { mkdir, open, readFile, rm, rmdir } from 'node:fs/promises';
import { dirname } from 'node:path';
import type {
  ComponentImportRequest,
  ComponentImportResult,
  PackageFileTarget,
} from '../../bridge/component-package-operations.ts';
import { assertNotMoved } from '../../platform/files/change-inside.ts';
import { withFileLock } from '../../platform/files/file-lock.ts';
import { replaceFile } from '../../platform/files/replace-file.ts';
import { sha256Of, sha256OfFile } from '../../platform/files/sha256.ts';
import { findInfo, findInside } from '../../resources/folders/resource-paths.ts';
import { projectFonts } from '../../resources/fonts/project/font-folder.ts';
import { fontMetaPath, recordImportedFontMeta } from '../../resources/fonts/project/font-meta.ts';
import { changeImageSettings, settingsFileOf } from '../../resources/images/image-settings-file.ts';
import { projectImages } from '../../resources/images/project-images.ts';
import { isPackedResourcePath, type PackedKind, validatePackageContent } from './package-rules.ts';
import { type PackedFiles, readPackage } from './read-package.ts';

/**
 * Brings the images and fonts of a package into a project. Nothing is written until all has been
 * checked, nothing is overwritten, and a failure leaves the project as it was.
 */
export async function importPackageFiles(
  request: ComponentImportRequest,
): Promise<ComponentImportResult> {
  const { projectDir, imageFiles, imageSettings, fontFiles = [] } = request;
  await assertNotMoved(projectDir);
  const { sha256, content, images, fonts } = await readPackage(request.filePath);
  const expected = request.expectedPackageSha256;
  if (expected && expected !== sha256) return { success: false, error: 'package-changed' };
  const [issue] = validatePackageContent(content);
  if (issue) throw new Error(`Invalid package: ${issue.message}`);

  const { dependencies } = content.manifest;
  const imagePlan = await preflightFiles({
    kind: 'Image',
    root: projectImages.rootOf(projectDir),
    requests: imageFiles,
    packed: images,
    described: dependencies.images,
  });
  const fontPlan = await preflightFiles({
    kind: 'Font',
    root: projectFonts.rootOf(projectDir),
    requests: fontFiles,
    packed: fonts,
    described: dependencies.fonts,
  });
  const missing = [...imagePlan.missing, ...fontPlan.missing];
  if (missing.length > 0) {
    // The list holds both kinds, but the message names one: an image and two fonts missing give
    // the word image and three paths.
    const kind = imagePlan.missing.length > 0 ? 'image' : 'font';
    return { success: false, error: `Package is missing ${kind} files`, missing };
  }
  // Targets include images that are already there unchanged, so settings may be given for those
  // too.
  const strange = imageSettings.find(({ path }) => !imagePlan.targets.has(path.toLowerCase()));
  if (strange) {
    throw new Error(`Image settings for an image that is not imported: ${strange.path}`);
  }

  const files = [...imagePlan.writes, ...fontPlan.writes];
  const writtenFonts = fontPlan.writes.map(({ target }) => target);
  await allOrNothing(async (undo) => {
    for (const { path, bytes } of files) await writeNewFile(path, bytes, undo);
    if (imageSettings.length > 0) {
      const changes = imageSettings.map(({ path, settings }) => [path, settings]);
      await changeKeptFile(settingsFileOf(projectDir), undo, async () => {
        await changeImageSettings(projectDir, Object.fromEntries(changes));
      });
    }
    if (writtenFonts.length > 0) {
      await changeKeptFile(fontMetaPath(projectDir), undo, async () => {
        for (const path of writtenFonts) await recordImportedFontMeta(projectDir, path);
      });
    }
  });
  return {
    success: true,
    written: imagePlan.writes.map(({ target }) => target),
    unchanged: [...imagePlan.unchanged, ...fontPlan.unchanged],
    ...(writtenFonts.length > 0 && { writtenFonts }),
  };
}

interface FileCheck {
  readonly kind: PackedKind;
  readonly root: string;
  readonly requests: readonly PackageFileTarget[];
  readonly packed: PackedFiles;
  readonly described: readonly { readonly path: string; readonly sha256: string }[];
}

interface FileWrite {
  readonly path: string;
  readonly target: string;
  readonly bytes: Buffer;
}

/**
 * Sorts the requests into writes, unchanged and missing, and keeps the bytes in memory, so what is
 * written later is exactly what was checked here. A target that exists with other content, or is
 * no plain file, ends the import.
 */
async function preflightFiles({ kind, root, requests, packed, described }: FileCheck) {
  const targets = new Set<string>();
  const writes: FileWrite[] = [];
  const unchanged: string[] = [];
  const missing: string[] = [];
  for (const { sourcePath, targetPath: target } of requests) {
    const path = isPackedResourcePath(kind, target) ? findInside(root, target) : undefined;
    if (!path) throw new Error(`Unsafe path: ${target}`);
    // Windows takes names that differ only in case for the same file.
    if (targets.has(target.toLowerCase())) {
      throw new Error(`Two ${kind.toLowerCase()}s map to the same target: ${target}`);
    }
    // Claimed before the content is looked up, so two requests clash even if the package lacks the
    // first: with Icons/A.png taken, icons/a.png is refused.
    targets.add(target.toLowerCase());
    const bytes = await packed.get(sourcePath)?.read();
    if (!bytes) {
      // Goes on, so that the caller hears of all missing files and not just the first.
      missing.push(sourcePath);
      continue;
    }
    const sha256 = await sha256Of(bytes);
    const promised = described.find((file) => file.path === sourcePath)?.sha256;
    if (promised && promised !== sha256) throw new Error(mismatchMessage(kind, sourcePath));
    const present = await findInfo(path);
    if (!present) writes.push({ path, target, bytes });
    else if (present.isFile() && (await sha256OfFile(path)) === sha256) {
      unchanged.push(target);
    } else {
      throw new Error(`Refusing to overwrite an existing file with different content: ${target}`);
    }
  }
  return { targets, writes, unchanged, missing };
}

export const mismatchMessage = (kind: PackedKind, path: string): string =>
  `${kind} content does not match the manifest: ${path}`;

type Undo = (step: () => Promise<unknown>) => void;

/** What the work has registered is undone, last first, when the work fails. */
async function allOrNothing(work: (undo: Undo) => Promise<void>): Promise<void> {
  const steps: (() => Promise<unknown>)[] = [];
  try {
    // Newest first, so that a file is gone before the folder made for it is removed.
    await work((step) => steps.unshift(step));
  } catch (error) {
    // One that fails is no reason to leave the others.
    for (const step of steps) await step().catch(() => {});
    throw error;
  }
}

async function writeNewFile(path: string, bytes: Buffer, undo: Undo): Promise<void> {
  await makeFolder(dirname(path), undo);
  // Fails when somebody has put a file there since the check.
  const file = await open(path, 'wx');
  // Registered only once open has succeeded, so that somebody else's file is not deleted, and
  // before the bytes are written, so that half a file is.
  undo(() => rm(path));
  try {
    await file.writeFile(bytes);
    await file.sync();
  } finally {
    await file.close();
  }
}

/**
 * Climbs to the nearest folder that exists and creates downwards from there. With only assets
 * present, assets/images/icons makes images, then icons, and the undo removes icons, then images.
 * Since rmdir refuses a folder that is not empty, one that somebody else has put a file into
 * stays.
 */
async function makeFolder(path: string, undo: Undo): Promise<void> {
  if (await findInfo(path)) return;
  await makeFolder(dirname(path), undo);
  await mkdir(path);
  undo(() => rmdir(path));
}

/** The file gets its old content back when the change, or anything after it, fails. */
async function changeKeptFile(
  path: string,
  undo: Undo,
  change: () => Promise<void>,
): Promise<void> {
  await withFileLock(path, async () => {
    // Falsy when there was no file, and the undo then removes the new one. An empty file gives an
    // empty buffer, which is truthy, so it is restored as empty.
    const kept = (await findInfo(path)) && (await readFile(path));
    undo(() => (kept ? replaceFile(path, kept) : rm(path, { force: true })));
    // The undo is in place by now, so a change that fails halfway is put back as well.
    await change();
  });
}
