import { Folder } from 'lucide-react';
import { useRef, useState } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { FolderPath } from './folder-path.tsx';
import { ImageThumbnail } from './image-thumbnail.tsx';
import { useImageFolder } from './use-image-folder.ts';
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
    onPick(path);
  };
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
