import { ownValue } from '../../../base/own-value.ts';
import type {
  ComponentPackage,
  PackagedImageSettings,
} from '../../../model/components/component-package.ts';
import { withFreeFileNames } from './free-file-names.ts';
import { findPath, type ImportContext } from './import-context.ts';
import type { ImportDecisions } from './import-plan.ts';

export interface PlannedImage {
  readonly sourcePath: string;
  readonly action: 'add' | 'rename' | 'reuse' | 'skip';
  /** Empty for an image that is skipped. */
  readonly targetPath: string;
  readonly settings?: PackagedImageSettings;
  /** The name by which custom code finds it, if another image of the project has that name. */
  readonly referenceNameCleared?: string;
}

export function planImageImport(
  { manifest }: ComponentPackage,
  imagePaths: readonly string[],
  context: ImportContext,
  decisions: ImportDecisions,
): readonly PlannedImage[] {
  const described = new Map(manifest.dependencies.images.map((image) => [image.path, image]));
  const plans = imagePaths.map((sourcePath): PlannedImage => {
    const { paths, hashes } = context.images;
    const own = findPath(paths, sourcePath);
    const skipped = { sourcePath, action: 'skip', targetPath: '' } as const;
    if (!context.presentImages.includes(sourcePath)) {
      return own ? { sourcePath, action: 'reuse', targetPath: own } : skipped;
    }
    if (ownValue(decisions.images ?? {}, sourcePath) === 'skip') return skipped;
    if (!own) return { sourcePath, action: 'add', targetPath: sourcePath };
    const sha256 = described.get(sourcePath)?.sha256;
    return sha256 && sha256 === hashes.get(own)
      ? { sourcePath, action: 'reuse', targetPath: own }
      : { sourcePath, action: 'rename', targetPath: sourcePath };
  });
  // Custom code writes them in upper case.
  const usedNames = new Set(context.existingImageReferenceNames.map((name) => name.toUpperCase()));
  return withFreeFileNames(plans, context.images.paths).map((plan) => {
    const settings = described.get(plan.sourcePath)?.settings;
    if (!settings || (plan.action !== 'add' && plan.action !== 'rename')) return plan;
    const { referenceName = '', ...others } = settings;
    const name = referenceName.trim();
    if (name && usedNames.has(name.toUpperCase())) {
      return { ...plan, settings: others, referenceNameCleared: name };
    }
    usedNames.add(name.toUpperCase());
    return { ...plan, settings };
  });
}
