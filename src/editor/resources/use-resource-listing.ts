import { useEffect, useState } from 'react';
import type { ResourceListing } from '../../bridge/image-operations.ts';
import { useProjectDir } from '../preview/use-project-dir.ts';
import { askHost } from '../state/ask-host.ts';
import { design } from '../state/design-store.ts';
import { loadImageSettings } from '../state/image-settings-changes.ts';
import { useDesign } from '../state/use-design.ts';
import { folderTrouble } from './folder-trouble.ts';
import { useFolderWork } from './folder-work.ts';
import { type ResourceKind, resourceKinds } from './resource-kinds.ts';

interface FolderContent extends Pick<ResourceListing, 'folders' | 'files'> {
  readonly error?: string;
}

export interface ShownListing extends FolderContent {
  /** Nothing is known of the folder yet. */
  readonly isLoading: boolean;
}

/** What a folder holds, read again whenever the project gets or loses such a file. */
export function useResourceListing(kind: ResourceKind, folder: string): ShownListing {
  const projectDir = useProjectDir();
  const { isBusy, visit } = useFolderWork();
  const assetCount = useDesign(
    ({ kzProject }) => kzProject?.assets[resourceKinds[kind].assets].length,
  );
  const [, show] = useState<FolderContent>();
  const place = JSON.stringify([projectDir, kind, folder]);
  useEffect(() => {
    if (!projectDir || isBusy) return;
    let isWanted = true;
    const readFolder = async () => {
      const listing = await askHost((api) =>
        resourceKinds[kind].list(api, { projectDir, relativeFolder: folder }),
      );
      // The user may have gone to another folder, where a click would hit the wrong files.
      if (!isWanted) return;
      const content = listing.success ? listing : { ...nothing, error: folderTrouble(listing) };
      lastRead.set(place, content);
      show(content);
      // Also a font that was put into the folder by other means can be chosen from now on.
      if (kind === 'font' && listing.success) {
        for (const { relativePath } of listing.files) design.addFontAsset(relativePath);
      }
    };
    void readFolder();
    if (kind === 'image') void loadImageSettings(projectDir);
    return () => {
      isWanted = false;
    };
  }, [projectDir, kind, folder, place, isBusy, assetCount, visit]);
  const known = lastRead.get(place);
  return { ...(known ?? nothing), isLoading: projectDir !== undefined && !known };
}

/** A large folder takes a moment to read. One that was shown before is shown again at once. */
const lastRead = new Map<string, FolderContent>();

const nothing: FolderContent = { folders: [], files: [] };

/** All files of a kind, in whatever folder. */
export function useResourceCount(kind: ResourceKind): number {
  const projectDir = useProjectDir();
  const { isBusy, visit } = useFolderWork();
  const assetCount = useDesign(
    ({ kzProject }) => kzProject?.assets[resourceKinds[kind].assets].length,
  );
  const [count, setCount] = useState(0);
  useEffect(() => {
    if (!projectDir || isBusy) return;
    let isWanted = true;
    void askHost(async (api) => {
      const answer = await resourceKinds[kind].count(api, { projectDir });
      return { success: true, ...answer };
    }).then((answer) => {
      if (isWanted) setCount(answer.success ? answer.count : 0);
    });
    return () => {
      isWanted = false;
    };
  }, [projectDir, kind, assetCount, isBusy, visit]);
  return projectDir ? count : 0;
}
