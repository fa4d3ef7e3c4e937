import type { PackageIssue } from '../../bridge/component-package-operations.ts';
import { findComponentForbiddenWidgets } from '../../model/components/component-contents.ts';
import type { ComponentDef } from '../../model/components/component-def.ts';
import type { ComponentPackage } from '../../model/components/component-package.ts';
import { isCIdentifier } from '../../model/naming/c-identifier.ts';
import { imageExtensions } from '../../model/resources/import-extensions.ts';
import { isWindowsName } from '../../platform/files/windows-names.ts';
import { fileExtensionOf } from '../../resources/folders/resource-paths.ts';
import { usableFontExtensions } from '../../resources/fonts/project/font-folder.ts';

const mebibyte = 1024 * 1024;

/** Sizes are in bytes, before compression. */
export const packageLimits = {
  entries: 5000,
  components: 5000,
  entrySize: 64 * mebibyte,
  totalSize: 256 * mebibyte,
  jsonSize: 16 * mebibyte,
  /** What doesn't compress grows a little. */
  fileSize: 260 * mebibyte,
} as const;

/** Whether a path leads to a plain file below its folder, on every system. */
export function isSafePackagePath(path: string): boolean {
  return path.length <= 260 && path.split('/').every(isVisibleName);
}

const resourceExtensions = { Image: imageExtensions, Font: usableFontExtensions } as const;

export type PackedKind = keyof typeof resourceExtensions;

/**
 * Whether a path can be that of an image or a font. The folder in the project may be a link to
 * anywhere, also to where programs look for their settings and keys.
 */
export const isPackedResourcePath = (kind: PackedKind, path: string): boolean =>
  isSafePackagePath(path) && resourceExtensions[kind].includes(fileExtensionOf(path));

export const isSafePackageFileName = (name: string): boolean =>
  name.length <= 120 && isVisibleName(name);

/** The settings of a project's images and fonts lie beside them, under hidden names. */
const isVisibleName = (name: string): boolean => isWindowsName(name) && !name.startsWith('.');

// Nobody reads more of them.
const maxIssues = 100;

/** Why the components can't be imported. */
export function validatePackageContent(content: ComponentPackage): readonly PackageIssue[] {
  const issues: PackageIssue[] = [];
  for (const issue of contentIssues(content)) {
    issues.push(issue);
    if (issues.length === maxIssues) break;
  }
  return issues;
}

function* contentIssues({ manifest, components }: ComponentPackage): Generator<PackageIssue> {
  const { formatVersion } = manifest;
  if (formatVersion !== 1) {
    const message = `Unsupported package format version ${formatVersion} (supported: 1..1)`;
    yield { code: 'unsupported-format-version', message };
    return;
  }
  if (components.length === 0) {
    yield { code: 'no-components', message: 'Package contains no components' };
  }
  if (identities(manifest.components) !== identities(components)) {
    const message = 'manifest.components does not match components.json';
    yield { code: 'manifest-mismatch', message };
  }
  const taken = { ids: new Set<string>(), names: new Set<string>() };
  for (const component of components) yield* componentIssues(component, taken);
}

function identities(components: readonly { readonly id: string; readonly name: string }[]): string {
  return components
    .map(({ id, name }) => JSON.stringify([id, name]))
    .sort()
    .join();
}

/** Adds the component to what the next ones find taken: a package may hold very many. */
function* componentIssues(
  component: ComponentDef,
  taken: { readonly ids: Set<string>; readonly names: Set<string> },
): Generator<PackageIssue> {
  const { id: componentId, name } = component;
  if (taken.ids.has(componentId)) {
    const message = `Duplicate component id ${componentId}`;
    yield { code: 'duplicate-component-id', message, componentId };
  }
  if (!isCIdentifier(name)) {
    const message = `Component name "${name}" is not a valid C identifier`;
    yield { code: 'invalid-component-name', message, componentId };
  }
  if (taken.names.has(name.toLowerCase())) {
    const message = `Component name "${name}" is duplicated`;
    yield { code: 'duplicate-component-name', message, componentId };
  }
  for (const { type } of findComponentForbiddenWidgets(component)) {
    const message = `Widget type ${type} is not allowed inside component ${name}`;
    yield { code: 'forbidden-widget', message, componentId };
  }
  taken.ids.add(componentId);
  taken.names.add(name.toLowerCase());
}
