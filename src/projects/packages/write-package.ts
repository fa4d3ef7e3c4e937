/*
 * Turns component content, and the image and font files it depends on, into one archive.
 * writePackage checks the content, collects the entries in memory and measures them before it
 * touches the target path, so a refused package creates neither folder nor file. takeFiles does
 * the same work for images and for fonts; its results feed both the archive entries and the
 * manifest that describes them. A resource that can't be taken doesn't stop the writing: its path
 * goes back to the caller.
 */
import { mkdir, readFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import type { MissingResources } from '../../bridge/component-package-operations.ts';
import type { ComponentPackage } from '../../model/components/component-package.ts';
import { sha256Of } from '../../platform/files/sha256.ts';
import { writeArchive } from '../../platform/files/write-archive.ts';
import { findInfo, findInside } from '../../resources/folders/resource-paths.ts';
import {
  isPackedResourcePath,
  packageLimits,
  type PackedKind,
  validatePackageContent,
} from './package-rules.ts';

/** Writes components with the images and fonts that they need, and tells which the project lacks. */
export async function writePackage(
  path: string,
  content: ComponentPackage,
  projectDir: string,
): Promise<MissingResources> {
  const [issue] = validatePackageContent(content);
  if (issue) throw new Error(`Invalid package content: ${issue.message}`);
  const { entries, missingImages, missingFonts } = await buildPackageEntries(content, projectDir);
  assertReadable(entries);
  await mkdir(dirname(path), { recursive: true });
  await writeArchive(path, entries);
  // Spreading false adds no key, so a package that has everything answers {} and not empty lists.
  return {
    ...(missingImages.length > 0 && { missingImages }),
    ...(missingFonts.length > 0 && { missingFonts }),
  };
}

interface PackageEntry {
  readonly name: string;
  readonly bytes: Buffer;
}

async function buildPackageEntries(content: ComponentPackage, projectDir: string) {
  const { manifest, components, typographies, i18n } = content;
  const { dependencies } = manifest;
  const images = await takeFiles(projectDir, 'Image', dependencies.images);
  const bundled = dependencies.fonts.filter((font) => font.bundled);
  const fonts = await takeFiles(projectDir, 'Font', bundled);
  // Only bundled fonts were looked for, so any other font passes through unchanged. A bundled font
  // whose file was not taken stays in the manifest, but with bundled set to false, so that the
  // manifest doesn't promise an entry that isn't in the archive.
  const describeFont = (font: (typeof bundled)[number]) => {
    const taken = fonts.described.find(({ path }) => path === font.path);
    return taken ? { ...taken, bundled: !fonts.missing.includes(font.path) } : font;
  };
  const described = {
    ...dependencies,
    images: images.described,
    fonts: dependencies.fonts.map(describeFont),
  };
  return {
    entries: [
      jsonEntry('manifest.json', { ...manifest, dependencies: described }),
      jsonEntry('components.json', components),
      jsonEntry('typographies.json', typographies),
      jsonEntry('i18n.json', i18n),
      ...images.entries,
      ...fonts.entries,
    ],
    missingImages: images.missing,
    missingFonts: fonts.missing,
  };
}

async function takeFiles<File extends { readonly path: string }>(
  projectDir: string,
  kind: PackedKind,
  files: readonly File[],
) {
  const folder = kind === 'Image' ? 'assets/images' : 'assets/fonts';
  const entries: PackageEntry[] = [];
  const described: (File & { sha256: string; size: number })[] = [];
  const missing: string[] = [];
  for (const file of files) {
    const isPacked = isPackedResourcePath(kind, file.path);
    // A path that breaks the packing rules is counted as missing without a look at the disk.
    const bytes = isPacked ? await readOwnFile(projectDir, folder, file.path) : undefined;
    // An empty file still gives a Buffer, which is truthy, so it is packed with size 0 and not
    // reported as missing.
    if (bytes) entries.push({ name: `${folder}/${file.path}`, bytes });
    else missing.push(file.path);
    const sha256 = bytes ? await sha256Of(bytes) : '';
    described.push({ ...file, sha256, size: bytes?.length ?? 0 });
  }
  return { entries, described, missing };
}

/** Whoever gets the package gets nothing from outside the project, whatever links there are. */
async function readOwnFile(
  projectDir: string,
  folder: string,
  path: string,
): Promise<Buffer | undefined> {
  const file = findInside(join(projectDir, folder), path);
  // The first test holds the path inside the resource folder. The second starts from the project
  // folder, so that it also covers where assets/images or assets/fonts itself leads.
  const isOwn = file !== undefined && findInside(projectDir, join(folder, path)) !== undefined;
  return isOwn && (await findInfo(file))?.isFile() ? readFile(file) : undefined;
}

const jsonEntry = (name: string, value: unknown): PackageEntry => ({
  name,
  bytes: Buffer.from(JSON.stringify(value, null, 2)),
});

/** Better no package than one that can't be imported. */
function assertReadable(entries: readonly PackageEntry[]): void {
  const { entrySize, totalSize, jsonSize } = packageLimits;
  // The JSON limit is for bare names such as manifest.json. A name with a slash doesn't match the
  // pattern, so everything under assets/ is held to entrySize.
  const isTooLarge = ({ name, bytes }: PackageEntry) =>
    bytes.length > (/^\w+\.json$/.test(name) ? jsonSize : entrySize);
  const large = entries.find(isTooLarge);
  if (large) throw new Error(`Package file is too large: ${large.name}`);
  const total = entries.reduce((sum, { bytes }) => sum + bytes.length, 0);
  if (total > totalSize) throw new Error('Package is too large');
  // The four JSON entries count too, and a number equal to the limit still passes.
  if (entries.length > packageLimits.entries) throw new Error('Package has too many files');
}
