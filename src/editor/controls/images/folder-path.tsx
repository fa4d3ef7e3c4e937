import { ChevronRight } from 'lucide-react';
import { Fragment } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import './folder-path.css';

export interface FolderPathProps {
  /** Below assets/images; empty for the top. */
  readonly folder: string;
  readonly onOpen: (folder: string) => void;
}

/** Where one is among the folders of the images, and the way back up. */
export function FolderPath({ folder, onOpen }: FolderPathProps) {
  const t = useTexts();
  const names = folder === '' ? [] : folder.split('/');
  return (
    <nav className="folder-path">
      <button type="button" className="btn ghost small" onClick={() => onOpen('')}>
        {t('resource.tabs.images')}
      </button>
      {names.map((name, index) => (
        <Fragment key={index}>
          <ChevronRight size={12} />
          <button
            type="button"
            className="btn ghost small"
            onClick={() => onOpen(names.slice(0, index + 1).join('/'))}
          >
            {name}
          </button>
        </Fragment>
      ))}
    </nav>
  );
}
