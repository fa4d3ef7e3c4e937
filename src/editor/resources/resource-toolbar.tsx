import { BrushCleaning, FolderOpen, ListChecks, RefreshCw, Trash2, Upload } from 'lucide-react';
import { useState } from 'react';
import type { ResourceFile } from '../../bridge/image-operations.ts';
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { FolderPath } from '../controls/images/folder-path.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { SearchField } from '../controls/search-field.tsx';
import { useTexts } from '../i18n/texts.ts';
import { reloadCanvasFonts } from '../preview/fonts/canvas-fonts.ts';
import { reloadPreviewImages } from '../preview/images/use-preview-images.ts';
import { useProjectDir } from '../preview/use-project-dir.ts';
import { askHost } from '../state/ask-host.ts';
import {
  deleteResources,
  deleteUnusedResources,
  findUnusedResources,
  usedResources,
} from './delete-resources.ts';
import { useFolderWork } from './folder-work.ts';
import { importResources } from './import-resources.ts';
import { resourceKinds, type ResourceKind } from './resource-kinds.ts';
import { selectedItems, type Selection } from './resource-selection.ts';

export interface ResourceToolbarProps {
  readonly kind: ResourceKind;
  readonly folder: string;
  readonly onOpenFolder: (folder: string) => void;
  readonly filter: string;
  readonly onFilter: (text: string) => void;
  /** All of the folder, whatever the filter shows. */
  readonly files: readonly ResourceFile[];
  readonly selection: Selection;
  readonly onDeselect: () => void;
  readonly onToggleAll: () => void;
  readonly isAllSelected: boolean;
  readonly onError: (error: string | undefined) => void;
}

interface DeleteQuestion {
  readonly heading: string;
  readonly subtext: string;
  /** What the project would miss. */
  readonly used: readonly string[];
  /** Answers why it ended too early. */
  readonly run: () => Promise<string | undefined>;
}

const reloadCanvas = { image: reloadPreviewImages, font: reloadCanvasFonts } as const;

export function ResourceToolbar({
  kind,
  folder,
  onOpenFolder,
  filter,
  onFilter,
  files,
  selection,
  onDeselect,
  onToggleAll,
  isAllSelected,
  onError,
}: ResourceToolbarProps) {
  const t = useTexts();
  const projectDir = useProjectDir();
  const { isBusy, run, reload } = useFolderWork();
  const [question, setQuestion] = useState<DeleteQuestion>();
  const count = selection.keys.size;

  const refresh = () => {
    reload();
    reloadCanvas[kind]();
  };

  const changeFiles = async (change: () => Promise<void>) => {
    await run(change);
    reloadCanvas[kind]();
  };

  const importFiles = async () => {
    if (!projectDir) return onError(t('resource.projectRequired'));
    const choice = await askHost(async (api) => {
      const { filePaths } = await resourceKinds[kind].selectSources(api);
      return { success: true, filePaths };
    });
    if (!choice.success) return onError(choice.error);
    if (choice.filePaths.length === 0) return;
    onError(undefined);
    await changeFiles(async () => {
      const failures = await importResources(kind, { projectDir, folder }, choice.filePaths);
      if (failures.length > 0) onError(`${t('resource.importFailed')}: ${failures.join('; ')}`);
    });
  };

  const askToDelete = () => {
    if (!projectDir) return;
    const chosen = selectedItems(selection);
    const [name = ''] = [...chosen.folders, ...chosen.files];
    const folders = chosen.folders.map((inner) => (folder ? `${folder}/${inner}` : inner));
    const resources = { projectDir, folders, files: chosen.files };
    setQuestion({
      heading: t('resource.confirmDeleteTitle', { type: t(`resource.tabs.${kind}s`) }),
      subtext:
        count > 1
          ? t('resource.confirmDeleteMulti', { count })
          : t('resource.confirmDelete', { name }),
      used: usedResources(kind, resources),
      run: () => deleteResources(kind, resources),
    });
  };

  const askToDeleteUnused = async () => {
    if (!projectDir) return;
    const answer = await findUnusedResources(files.map(({ relativePath }) => relativePath));
    if (!answer.success) return onError(answer.error);
    const unused = answer.relativePaths;
    const noneText =
      kind === 'image' ? 'resource.image.noUnusedImages' : 'resource.font.noUnusedFonts';
    if (unused.length === 0) return onError(t(noneText));
    onError(undefined);
    setQuestion({
      heading: t(`resource.${kind}.confirmDeleteUnusedTitle`),
      subtext: t(`resource.${kind}.confirmDeleteUnused`, { count: unused.length }),
      used: [],
      run: () => deleteUnusedResources(kind, projectDir, unused),
    });
  };

  const answer = (isConfirmed: boolean) => {
    setQuestion(undefined);
    if (!question || !isConfirmed) return;
    onDeselect();
    void changeFiles(async () => onError(await question.run()));
  };

  const openFolder = async () => {
    if (!projectDir) return;
    const request = { projectDir, relativeFolder: folder };
    const opened = await askHost((api) => resourceKinds[kind].openFolder(api, request));
    onError(opened.success ? undefined : opened.error);
  };

  return (
    <div className="resource-toolbar">
      {folder && <FolderPath folder={folder} onOpen={onOpenFolder} />}
      <SearchField label={t('resource.searchPlaceholder')} value={filter} onChange={onFilter} />
      {count > 0 && (
        <button
          type="button"
          className="btn ghost small"
          title={t('resource.selectHint')}
          onClick={onDeselect}
        >
          {t('resource.selectedCount', { count })}
        </button>
      )}
      <IconButton
        label={t('resource.openFolder')}
        disabled={isBusy || !projectDir}
        onClick={() => void openFolder()}
      >
        <FolderOpen size={16} />
      </IconButton>
      <IconButton
        label={t(`resource.${kind}.deleteUnusedAction`)}
        className="danger"
        disabled={isBusy || !projectDir}
        onClick={() => void askToDeleteUnused()}
      >
        <BrushCleaning size={16} />
      </IconButton>
      <IconButton label={t('resource.refresh')} disabled={isBusy} onClick={refresh}>
        <RefreshCw size={16} className={isBusy ? 'spinning' : ''} />
      </IconButton>
      {kind !== 'image' && (
        <IconButton
          label={t('resource.selectAll')}
          disabled={isBusy || files.length === 0}
          aria-pressed={isAllSelected}
          onClick={onToggleAll}
        >
          <ListChecks size={16} />
        </IconButton>
      )}
      {/* Both keep the focus while they work. */}
      <IconButton
        label={t(`resource.${kind}.deleteAction`)}
        className="danger"
        aria-disabled={isBusy || count === 0}
        onClick={() => !isBusy && count > 0 && askToDelete()}
      >
        <Trash2 size={16} />
      </IconButton>
      <button
        type="button"
        className="btn"
        aria-disabled={isBusy}
        onClick={() => !isBusy && void importFiles()}
      >
        <Upload size={14} />
        {t(`resource.${kind}.importAction`)}
      </button>
      {question && (
        <ConfirmDialog
          heading={question.heading}
          subtext={question.subtext}
          confirmLabel={t('resource.confirm')}
          isDestructive
          onAnswer={answer}
        >
          {question.used.length > 0 && (
            <>
              <p>{t('resource.stillUsed')}</p>
              <p className="detail">{question.used.join('\n')}</p>
            </>
          )}
        </ConfirmDialog>
      )}
    </div>
  );
}
