import { FolderClosed } from 'lucide-react';
import {
  type ComponentType,
  type MouseEvent,
  useEffect,
  useEffectEvent,
  useMemo,
  useState,
} from 'react';
import { isFound } from '../../base/search.ts';
import type { ResourceFile } from '../../bridge/image-operations.ts';
import type { UsageMap } from '../../model/resources/usage-map.ts';
import { EmptyState } from '../controls/empty-state.tsx';
import { isEnter, isEscape } from '../controls/pressed-key.ts';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import type { ResourceKind } from './resource-kinds.ts';
import { nextSort, type ResourceSort, shownFiles, type SortColumn } from './resource-order.ts';
import {
  clickItem,
  folderKey,
  isAllSelected,
  nothingSelected,
  toggleAll,
  toggleItem,
} from './resource-selection.ts';
import { ResourceToolbar } from './resource-toolbar.tsx';
import { useResourceListing } from './use-resource-listing.ts';

export interface ResourceFilesProps {
  readonly kind: ResourceKind;
  readonly view: FilesView;
  readonly usage: UsageMap;
  /** As the table shows it. */
  readonly nameOf: (file: ResourceFile) => string;
  readonly Table: ComponentType<FileTableProps>;
}

/** Where the user is among the files, also after a look at another page. */
export interface FilesView extends FilesSearch {
  /** Empty for the folder of all files of the kind. */
  readonly folder: string;
  /** Absent for a kind whose files all lie in one folder. */
  readonly onOpenFolder?: (folder: string) => void;
}

export interface FilesSearch {
  readonly filter: string;
  readonly onFilter: (text: string) => void;
}

/** What the tables of all kinds have in common. */
export interface FileTableProps {
  readonly files: readonly ResourceFile[];
  /** All of the folder, whatever the filter shows. Another list once the folder is read again. */
  readonly allFiles: readonly ResourceFile[];
  readonly usage: UsageMap;
  readonly filter: string;
  readonly sort: ResourceSort | undefined;
  readonly onSort: (column: SortColumn) => void;
  readonly selected: ReadonlySet<string>;
  readonly onSelect: (path: string, event: MouseEvent) => void;
  readonly onToggle: (path: string) => void;
  readonly onToggleAll: () => void;
}

/** The files and folders of one kind that the project has, to import, look at and delete. */
export function ResourceFiles({ kind, view, usage, nameOf, Table }: ResourceFilesProps) {
  const t = useTexts();
  const { folder, filter } = view;
  const [sort, setSort] = useState<ResourceSort>();
  const [selection, setSelection] = useState(nothingSelected);
  const [error, setError] = useState<string>();
  const [knowsKeys, setKnowsKeys] = useState(false);
  const listing = useResourceListing(kind, folder);
  const isOutdated = useDesign((state) => state.imageSettingsChangedSinceCodegen);
  useEscape(selection !== nothingSelected, () => setSelection(nothingSelected));

  const files = useMemo(() => {
    const isUsed = ({ relativePath }: ResourceFile) => usage.has(relativePath);
    return shownFiles(listing.files, { filter, sort, nameOf, isUsed });
  }, [listing.files, filter, sort, nameOf, usage]);
  const folders = listing.folders.filter((name) => isFound(filter, [name]));
  const paths = files.map(({ relativePath }) => relativePath);
  const keys = [...folders.map(folderKey), ...paths];
  const click = (key: string, event: MouseEvent) =>
    setSelection(clickItem(selection, keys, key, event));
  const open = (next: string) => {
    view.onOpenFolder?.(next);
    setSelection(nothingSelected);
    setError(undefined);
  };
  const openInner = (name: string) => open(folder ? `${folder}/${name}` : name);
  const problem = error ?? listing.error;
  return (
    <div className="resource-files">
      <ResourceToolbar
        kind={kind}
        folder={folder}
        onOpenFolder={open}
        filter={filter}
        onFilter={(text) => {
          view.onFilter(text);
          setSelection(nothingSelected);
        }}
        files={listing.files}
        selection={selection}
        onDeselect={() => setSelection(nothingSelected)}
        onToggleAll={() => setSelection(toggleAll(selection, keys))}
        isAllSelected={isAllSelected(selection.keys, keys)}
        onError={setError}
      />
      {problem && (
        <p role="alert" className="resource-note error">
          {problem}
        </p>
      )}
      {kind === 'image' && isOutdated && (
        <p className="resource-note warn">{t('resource.image.settingsChangedHint')}</p>
      )}
      {folders.length > 0 && (
        <div className="resource-folders">
          {folders.map((name) => (
            <button
              key={name}
              type="button"
              className="btn"
              title={name}
              aria-pressed={selection.keys.has(folderKey(name))}
              onClick={(event) => click(folderKey(name), event)}
              onDoubleClick={() => openInner(name)}
              onKeyDown={(event) => {
                if (!isEnter(event)) return;
                // It would count as a click, which only selects, as the space bar does.
                event.preventDefault();
                openInner(name);
              }}
            >
              <FolderClosed size={14} />
              <span className="cut">{name}</span>
            </button>
          ))}
        </div>
      )}
      {files.length === 0 && folders.length === 0 ? (
        !listing.isLoading && <EmptyState text={t(`resource.${kind}.empty`)} />
      ) : (
        <Table
          files={files}
          allFiles={listing.files}
          usage={usage}
          filter={filter}
          sort={sort}
          onSort={(column) => setSort(nextSort(sort, column))}
          selected={selection.keys}
          onSelect={click}
          onToggle={(path) => setSelection(toggleItem(selection, path))}
          onToggleAll={() => setSelection(toggleAll(selection, paths))}
        />
      )}
      {kind === 'font' && selection.keys.size > 0 && !knowsKeys && (
        <p className="resource-note muted">
          {t('resource.selectHint')}{' '}
          <button type="button" className="btn small" onClick={() => setKnowsKeys(true)}>
            {t('resource.selectHintClose')}
          </button>
        </p>
      )}
    </div>
  );
}

/** Wherever the focus is, unless something nearer takes the key. */
function useEscape(isListening: boolean, onEscape: () => void): void {
  const escape = useEffectEvent(onEscape);
  useEffect(() => {
    if (!isListening) return;
    const listen = (event: KeyboardEvent) => {
      const isTaken =
        event.defaultPrevented ||
        document.querySelector('.dialog-backdrop, .popup[data-state=open]');
      if (isEscape(event) && !isTaken) escape();
    };
    window.addEventListener('keydown', listen);
    return () => window.removeEventListener('keydown', listen);
  }, [isListening]);
}
