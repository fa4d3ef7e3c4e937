import { BrushCleaning, FolderOpen, ListChecks, RefreshCw, Trash2, Upload } from 'lucide-react';
import type { ResourceFile } from '../../bridge/image-operations.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { FolderPath } from '../controls/images/folder-path.tsx';
import { askUser } from '../controls/open-dialog.tsx';
import { SearchField } from '../controls/search-field.tsx';
import { useTexts } from '../i18n/texts.ts';
import { reloadCanvasFonts } from '../preview/fonts/canvas-fonts.ts';
import { reloadPreviewImages } from '../preview/images/use-preview-images.ts';
import { useProjectDir } from '../preview/use-project-dir.ts';
import { askHost } from '../state/ask-host.ts';
import {
  deleteResources,
  deleteUnusedResources,
  describeUse,
  findUnusedResources,
  findUsedResources,
} from './delete-resources.ts';
import {
  DeleteResourcesDialog,
  type DeletionQuestion,
} from './dialogs/delete-resources-dialog.tsx';
import { useFolderWork } from './folder-work.ts';
import { importResources } from './import-resources.ts';
import { type ResourceKind, resourceKinds } from './resource-kinds.ts';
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

export function ResourceToolbar(props: ResourceToolbarProps) {
  const { kind, folder, filter, files, selection, isAllSelected } = props;
  const t = useTexts();
  const projectDir = useProjectDir();
  const { isBusy, ...actions } = useFileActions(props, projectDir);
  const count = selection.keys.size;
  return (
    <div className="resource-toolbar">
      {folder && <FolderPath folder={folder} onOpen={props.onOpenFolder} />}
      <SearchField
        label={t('resource.searchPlaceholder')}
        value={filter}
        onChange={props.onFilter}
      />
      {count > 0 && (
        <button
          type="button"
          className="btn ghost small"
          title={t('resource.selectHint')}
          onClick={props.onDeselect}
        >
          {t('resource.selectedCount', { count })}
        </button>
      )}
      <IconButton
        label={t('resource.openFolder')}
        disabled={isBusy || !projectDir}
        onClick={() => void actions.openFolder()}
      >
        <FolderOpen size={16} />
      </IconButton>
      <IconButton
        label={t(`resource.${kind}.deleteUnusedAction`)}
        className="danger"
        disabled={isBusy || !projectDir}
        onClick={() => void actions.deleteUnused()}
      >
        <BrushCleaning size={16} />
      </IconButton>
      <IconButton label={t('resource.refresh')} disabled={isBusy} onClick={actions.refresh}>
        <RefreshCw size={16} className={isBusy ? 'spinning' : ''} />
      </IconButton>
      {kind !== 'image' && (
        <IconButton
          label={t('resource.selectAll')}
          disabled={isBusy || files.length === 0}
          aria-pressed={isAllSelected}
          onClick={props.onToggleAll}
        >
          <ListChecks size={16} />
        </IconButton>
      )}
      {/* Both keep the focus while they work. */}
      <IconButton
        label={t(`resource.${kind}.deleteAction`)}
        className="danger"
        aria-disabled={isBusy || count === 0}
        onClick={() => !isBusy && count > 0 && void actions.deleteSelected()}
      >
        <Trash2 size={16} />
      </IconButton>
      <button
        type="button"
        className="btn"
        aria-disabled={isBusy}
        onClick={() => !isBusy && void actions.importFiles()}
      >
        <Upload size={14} />
        {t(`resource.${kind}.importAction`)}
      </button>
    </div>
  );
}

const reloadCanvas = { image: reloadPreviewImages, font: reloadCanvasFonts } as const;

/** What the buttons do, in the folder that is shown. */
function useFileActions(
  { kind, folder, files, selection, onDeselect, onError }: ResourceToolbarProps,
  projectDir: string | undefined,
) {
  const t = useTexts();
  const { isBusy, run, reload } = useFolderWork();
  const changeFiles = async (change: () => Promise<void>) => {
    await run(change);
    reloadCanvas[kind]();
  };
  /** `work` answers why it ended too early. */
  const deleteAfter = async (
    question: DeletionQuestion,
    work: () => Promise<string | undefined>,
  ) => {
    if (!(await askUser(DeleteResourcesDialog, question))) return;
    onDeselect();
    await changeFiles(async () => onError(await work()));
  };

  return {
    isBusy,

    refresh() {
      reload();
      reloadCanvas[kind]();
    },

    async openFolder() {
      if (!projectDir) return;
      const request = { projectDir, relativeFolder: folder };
      const opened = await askHost((api) => resourceKinds[kind].openFolder(api, request));
      onError(opened.success ? undefined : opened.error);
    },

    async importFiles() {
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
    },

    async deleteSelected() {
      if (!projectDir) return;
      const chosen = selectedItems(selection);
      const [name = '', ...others] = [...chosen.folders, ...chosen.files];
      const folders = chosen.folders.map((inner) => (folder ? `${folder}/${inner}` : inner));
      const resources = { projectDir, folders, files: chosen.files };
      const used = await findUsedResources(kind, resources);
      if (!used.success) return onError(used.error);
      const question = {
        heading: t('resource.confirmDeleteTitle', { type: t(`resource.tabs.${kind}s`) }),
        subtext:
          others.length > 0
            ? t('resource.confirmDeleteMulti', { count: others.length + 1 })
            : t('resource.confirmDelete', { name }),
        used: used.relativePaths.map((path) => describeUse(kind, path)),
      };
      await deleteAfter(question, () => deleteResources(kind, resources));
    },

    async deleteUnused() {
      if (!projectDir) return;
      const answer = await findUnusedResources(files.map(({ relativePath }) => relativePath));
      if (!answer.success) return onError(answer.error);
      const unused = answer.relativePaths;
      const noneText =
        kind === 'image' ? 'resource.image.noUnusedImages' : 'resource.font.noUnusedFonts';
      if (unused.length === 0) return onError(t(noneText));
      onError(undefined);
      const question = {
        heading: t(`resource.${kind}.confirmDeleteUnusedTitle`),
        subtext: t(`resource.${kind}.confirmDeleteUnused`, { count: unused.length }),
      };
      await deleteAfter(question, () => deleteUnusedResources(kind, projectDir, unused));
    },
  };
}
