import { DialogWindow } from '../../../controls/dialog-window.tsx';
import type { OpenedDialogProps } from '../../../controls/open-dialog.tsx';
import { SearchField } from '../../../controls/search-field.tsx';
import { useKeptState } from '../../../controls/use-kept-state.ts';
import { useTexts } from '../../../i18n/texts.ts';
import { RecentProjectsList } from '../../../projects/recent-projects-list.tsx';
import './recent-projects-dialog.css';

/** All projects that were opened before. The answer is the file of the one to open. */
export function RecentProjectsDialog({ onClose }: OpenedDialogProps<string>) {
  const t = useTexts();
  const [search, setSearch] = useKeptState('search for recent projects', '');
  return (
    <DialogWindow
      open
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
        <RecentProjectsList search={search} onOpen={onClose} />
      </div>
    </DialogWindow>
  );
}
