import { type Change, changeFields } from '../../../base/change-fields.ts';
import { fileNameOf } from '../../../base/file-name.ts';
import { filterSame } from '../../../base/lists.ts';
import type { ProjectAssets } from '../../../model/project/project-document.ts';
import type { DesignState } from '../design-state.ts';
import { editProject } from '../project-edits.ts';

export function addImageAsset(state: DesignState, path: string): DesignState {
  return withAssets(state, { images: withPath(path) });
}

export function addFontAsset(state: DesignState, path: string): DesignState {
  return withAssets(state, { fonts: withPath(path) });
}

export function addVideoAsset(state: DesignState, path: string): DesignState {
  return withAssets(state, { videos: withPath(path) });
}

export function removeImageAsset(state: DesignState, name: string): DesignState {
  return withAssets(state, { images: withoutAsset(name) });
}

export function removeFontAsset(state: DesignState, name: string): DesignState {
  return withAssets(state, { fonts: withoutAsset(name) });
}

export function removeVideoAsset(state: DesignState, name: string): DesignState {
  return withAssets(state, { videos: withoutAsset(name) });
}

/** Files are given with their path, folders with all that lay in them. */
export function forgetAssets(
  state: DesignState,
  kind: keyof ProjectAssets,
  deleted: readonly string[],
): DesignState {
  const gone = new Set(deleted);
  const isGone = (path: string) =>
    gone.has(path) || [...path.matchAll(/\//g)].some(({ index }) => gone.has(path.slice(0, index)));
  const keepOthers: ChangePaths = (paths) => filterSame(paths, (path) => !isGone(path));
  return withAssets(state, { [kind]: keepOthers });
}

type ChangePaths = Change<readonly string[]>;

function withAssets(
  state: DesignState,
  changes: Partial<Record<keyof ProjectAssets, ChangePaths>>,
): DesignState {
  return editProject(state, (project) =>
    changeFields(project, { assets: (assets) => changeFields(assets, changes) }),
  );
}

function withPath(path: string): ChangePaths {
  return (paths) => (paths.includes(path) ? paths : [...paths, path]);
}

function withoutAsset(name: string): ChangePaths {
  return (paths) => filterSame(paths, (path) => !isSameAssetPath(path, name));
}

/**
 * A path is also known by its file name alone, with or without the ".c" of a converted resource.
 */
function isSameAssetPath(path: string, name: string): boolean {
  const fileName = fileNameOf(path);
  const withoutC = (text: string) => text.replace(/\.c$/i, '');
  return path === name || withoutC(fileName) === withoutC(name);
}
