import { useState } from 'react';
import { DialogWindow } from '../../../controls/dialog-window.tsx';
import { useTexts } from '../../../i18n/texts.ts';
import { RecentProjectsList } from '../../../projects/recent-projects-list.tsx';
import { SearchField } from '../../../controls/search-field.tsx';
import './recent-projects-dialog.css';

export interface RecentProjectsDialogProps {
  readonly open: boolean;
  readonly onClose: () => void;
  readonly onOpenRecent: (filePath: string) => void;
}

export function RecentProjectsDialog({ open, onClose, onOpenRecent }: RecentProjectsDialogProps) {
  const t = useTexts();
  const [search, setSearch] = useState('');
  return (
    <DialogWindow
      open={open}
      onClose={onClose}
      title={t('welcome.recentProjects')}
      initialWidth={640}
      initialHeight={480}
      minWidth={480}
      minHeight={320}
      footer={null}
    >
      <div className="recent-search">
        <SearchField label={t('welcome.searchProjects')} value={search} onChange={setSearch} />
      </div>
      <div className="recent-list">
        <RecentProjectsList
          search={search}
          onOpen={(filePath) => {
            onClose();
            onOpenRecent(filePath);
          }}
        />
      </div>
    </DialogWindow>
  );
}
