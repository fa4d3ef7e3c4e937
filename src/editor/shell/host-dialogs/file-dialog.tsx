import { ArrowUp, FolderPlus } from 'lucide-react';
import { useLayoutEffect, useRef, useState } from 'react';
import type {
  DialogAnswer,
  DialogQuestion,
  OpenFileOptions,
} from '../../../bridge/dialog-questions.ts';
import type { FolderEntry } from '../../../bridge/window-operations.ts';
import { ConfirmButtons } from '../../controls/confirm-buttons.tsx';
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { Select } from '../../controls/select.tsx';
import { Input, TextField } from '../../controls/text-fields.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useDialogTexts } from './dialog-texts.ts';
import { FileList } from './file-list.tsx';
import {
  filterLabel,
  isSameName,
  joinPath,
  matchesFilter,
  resolvePath,
  withExtension,
  withoutQuotes,
} from './file-paths.ts';
import { NewFolderDialog } from './new-folder-dialog.tsx';
import { PlaceList } from './place-list.tsx';
import { useFileBrowser } from './use-file-browser.ts';

export interface FileDialogProps {
  readonly question: Exclude<DialogQuestion, { readonly kind: 'ask' }>;
  readonly onAnswer: (answer: DialogAnswer) => void;
}

/** Chooses files to open, a file to write or a folder, on the machine of the host. */
export function FileDialog({ question, onAnswer }: FileDialogProps) {
  const t = useTexts();
  const texts = useDialogTexts();
  const { kind } = question;
  const options: OpenFileOptions = question.options;
  const { title, defaultPath = '', filters = [], multiple = false } = options;

  const browser = useFileBrowser(defaultPath);
  const { listing, error, selected, setSelected, fileName, setFileName, openFolder, openPath } =
    browser;
  const [filterIndex, setFilterIndex] = useState(0);
  const [isNamingFolder, setIsNamingFolder] = useState(false);
  const [toReplace, setToReplace] = useState<FolderEntry>();

  const filter = filters[filterIndex];
  const entries = (listing?.entries ?? []).filter(
    ({ name, isFolder }) =>
      isFolder || (kind !== 'pick-folder' && (!filter || matchesFilter(name, filter))),
  );
  const chosen = entries.filter(({ name }) => selected.includes(name));

  const select = (names: readonly string[]) => {
    setSelected(names);
    const last = entries.find(({ name }) => name === names.at(-1));
    if (last && !last.isFolder) setFileName(last.name);
  };
  const saveIn = (folder: string) => {
    if (/[/\\]/.test(fileName)) return void openPath(resolvePath(folder, fileName));
    const name = withExtension(fileName.trim(), filter);
    const existing = listing?.entries.find((entry) => isSameName(entry.name, name));
    if (!existing) onAnswer([joinPath(folder, name)]);
    else if (existing.isFolder) openFolder(existing.path);
    else setToReplace(existing);
  };
  const confirm = () => {
    const [first] = chosen;
    if (!listing) return;
    if (kind === 'save-file') saveIn(listing.path);
    else if (kind === 'pick-folder') onAnswer([first?.path ?? listing.path]);
    else if (first?.isFolder) openFolder(first.path);
    else if (first) onAnswer(chosen.map(({ path }) => path));
  };
  const pathRow = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    const path = pathRow.current?.querySelector('input');
    // Otherwise what is typed next would go on from a folder that came late.
    if (path === document.activeElement && path?.value === listing?.path) path?.select();
  }, [listing?.path]);
  const nameField = useRef<HTMLInputElement>(null);
  const isListed = listing !== undefined;
  useLayoutEffect(() => {
    // The proposed name comes with the first folder, for who types to replace it.
    if (nameField.current === document.activeElement) nameField.current?.select();
  }, [isListed]);
  const isEnterPressed = useRef(false);
  /** Leaving the field only shows what its path leads to. Enter opens a file as well. */
  const goTo = async (path: string) => {
    const isConfirmed = isEnterPressed.current;
    const entry = await openPath(withoutQuotes(path));
    const isOffered = entry && !entry.isFolder && (!filter || matchesFilter(entry.name, filter));
    if (isConfirmed && kind === 'open-file' && isOffered) onAnswer([entry.path]);
  };
  const isReady = kind === 'save-file' ? fileName.trim() : kind === 'pick-folder' || chosen.length;

  return (
    <DialogFrame
      heading={title ?? texts.titles[kind]}
      maxWidth={760}
      onCancel={() => onAnswer(null)}
      footer={
        <ConfirmButtons
          onCancel={() => onAnswer(null)}
          onConfirm={confirm}
          canConfirm={Boolean(listing && isReady)}
        >
          {kind === 'pick-folder'
            ? texts.choose
            : t(kind === 'save-file' ? 'common.save' : 'common.open')}
        </ConfirmButtons>
      }
    >
      <div
        ref={pathRow}
        className="file-path"
        onInput={browser.callOff}
        onKeyDownCapture={({ key }) => (isEnterPressed.current = key === 'Enter')}
      >
        <IconButton
          label={texts.parentFolder}
          disabled={!listing?.parent}
          onClick={() => listing?.parent && openFolder(listing.parent)}
        >
          <ArrowUp size={16} />
        </IconButton>
        <TextField
          aria-label={texts.path}
          value={listing?.path ?? ''}
          onCommit={(path) => void goTo(path)}
        />
        <IconButton
          label={t('resource.newFolder')}
          disabled={!listing}
          onClick={() => setIsNamingFolder(true)}
        >
          <FolderPlus size={16} />
        </IconButton>
      </div>
      <div className="file-browser">
        <PlaceList places={browser.places} current={listing?.path} onOpen={openFolder} />
        <FileList
          entries={entries}
          selected={selected}
          isMultiple={multiple}
          hasFocus={kind !== 'save-file'}
          onSelect={select}
          onOpen={(entry) => (entry.isFolder ? openFolder(entry.path) : confirm())}
          onParent={() => listing?.parent && openFolder(listing.parent)}
        />
      </div>
      {error && <p className="error">{error}</p>}
      <div className="file-choice">
        {kind === 'save-file' && (
          <Input
            ref={nameField}
            autoFocus
            aria-label={texts.fileName}
            placeholder={texts.fileName}
            value={fileName}
            onChange={(event) => setFileName(event.target.value)}
            onKeyDown={(press) => {
              if (press.key !== 'Enter' || !fileName.trim()) return;
              // The same press would answer the question that may come up.
              press.preventDefault();
              confirm();
            }}
          />
        )}
        {filters.length > 0 && (
          <Select
            aria-label={texts.fileType}
            value={String(filterIndex)}
            onChange={(index) => setFilterIndex(Number(index))}
            options={filters.map((offered, index) => ({
              value: String(index),
              label: filterLabel(offered),
            }))}
          />
        )}
      </div>
      {isNamingFolder && listing && (
        <NewFolderDialog
          parent={listing.path}
          onCancel={() => setIsNamingFolder(false)}
          onCreated={(path) => {
            setIsNamingFolder(false);
            openFolder(path);
          }}
        />
      )}
      {toReplace && (
        <ConfirmDialog
          heading={t('resource.conflictTitle')}
          subtext={t('resource.conflictMessage', { name: toReplace.name })}
          isDestructive
          onAnswer={(goOn) => (goOn ? onAnswer([toReplace.path]) : setToReplace(undefined))}
        />
      )}
    </DialogFrame>
  );
}
