/*
 * Shows one image folder at a time with the way back up, and reports the path of a pressed image.
 * The open folder is the browser's own state, while the choice belongs to the caller and comes
 * back in as `chosen` for the marks and numbers. Listings come from the host through a module-wide
 * cache, with project and folder as the key.
 */
import { Folder } from 'lucide-react';
import { useRef, useState } from 'react';
import type { ResourceListing } from '../../../bridge/image-operations.ts';
import { useTexts } from '../../i18n/texts.ts';
import { PageCache } from '../../preview/page-cache.ts';
import { useLoaded } from '../../preview/use-loaded.ts';
import { useProjectDir } from '../../preview/use-project-dir.ts';
import { design } from '../../state/design-store.ts';
import { hostApi } from '../../state/host-api.ts';
import { useDesign } from '../../state/use-design.ts';
import { FolderPath } from './folder-path.tsx';
import { ImageThumbnail } from './image-thumbnail.tsx';
import './image-browser.css';

export interface ImageBrowserProps {
  readonly chosen: readonly string[];
  /** Shows in which order they were chosen. */
  readonly isNumbered?: boolean;
  readonly onPick: (path: string) => void;
}

/** The project's images, folder by folder. */
export function ImageBrowser({ chosen, isNumbered = false, onPick }: ImageBrowserProps) {
  const t = useTexts();
  // The empty string is the top. Pressing `small` while in `icons` sets `icons/small`; at the top
  // the name stands alone, without a leading slash.
  const [folder, setFolder] = useState('');
  const listing = useImageFolder(folder);
  const grid = useRef<HTMLDivElement>(null);
  const openFolder = (path: string) => {
    setFolder(path);
    // The pressed button goes with the folder that it lay in.
    grid.current?.focus();
  };
  const pick = (path: string) => {
    // It may have come into the folder by other means. The checks of a design go by this list.
    design.addImageAsset(path);
    // An image that is already chosen is reported too; whether that takes it out again is up to
    // the caller.
    onPick(path);
  };
  // False while the listing is undefined, so that the note about an empty folder doesn't appear
  // before the host has answered.
  const isEmpty = listing?.folders.length === 0 && listing.files.length === 0;
  return (
    <div className="image-browser">
      <FolderPath folder={folder} onOpen={openFolder} />
      <div ref={grid} tabIndex={-1} className="image-grid">
        {isEmpty && <p className="muted">{t('properties.resourcePicker.empty')}</p>}
        {listing?.folders.map((name) => (
          <button
            key={name}
            type="button"
            title={name}
            onClick={() => openFolder(folder ? `${folder}/${name}` : name)}
          >
            <span className="thumbnail">
              <Folder size={24} />
            </span>
            <span className="cut">{name}</span>
          </button>
        ))}
        {listing?.files.map(({ name, relativePath }) => (
          <button
            key={relativePath}
            type="button"
            title={name}
            aria-pressed={chosen.includes(relativePath)}
            onClick={() => pick(relativePath)}
          >
            <ImageThumbnail image={relativePath} />
            <span className="cut">{name}</span>
            {isNumbered && chosen.includes(relativePath) && (
              <span className="image-number">{chosen.indexOf(relativePath) + 1}</span>
            )}
          </button>
        ))}
      </div>
    </div>
  );
}

type ImageFolder = Pick<ResourceListing, 'folders' | 'files'>;

/** What a folder below assets/images holds; nothing known before the host has answered. */
function useImageFolder(relativeFolder: string): ImageFolder | undefined {
  const projectDir = useProjectDir();
  // The project belongs in the key because the cache outlives it: `/p` and `icons` give
  // `["/p","icons"]`, which the loader parses back. Without a project there is no key to load by.
  const keyOf = (folder: string) => projectDir && JSON.stringify([projectDir, folder]);
  // The user may import some meanwhile.
  const images = useDesign(({ kzProject }) => kzProject?.assets?.images);
  const listing = useLoaded(imageFolders, [relativeFolder], keyOf, images).get(relativeFolder);
  // Undefined would mean that an answer is still to come, so without a project the folder is given
  // as empty.
  return projectDir ? listing : unreadable;
}

const unreadable: ImageFolder = { folders: [], files: [] };

/**
 * A missing host, a rejected request and an unsuccessful answer all end as `unreadable`, so the
 * grid shows its note instead of waiting on.
 */
const imageFolders = new PageCache<ImageFolder>(async (key) => {
  const [projectDir, relativeFolder] = JSON.parse(key) as [string, string];
  const request = hostApi()?.imageList({ projectDir, relativeFolder });
  const listing = await request?.catch(() => undefined);
  return listing?.success ? listing : unreadable;
});
