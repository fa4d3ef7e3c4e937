import { ArrowUp, FolderPlus } from 'lucide-react';
import { useLayoutEffect, useRef, useState } from 'react';
import type {
  DialogAnswer,
  DialogQuestion,
  OpenFileOptions,
} from '../../../bridge/dialog-questions.ts';
import type { FolderEntry, FolderListing } from '../../../bridge/window-operations.ts';
import { ConfirmButtons } from '../../controls/confirm-buttons.tsx';
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { DialogFrame } from '../../controls/dialog-frame.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { isEnter } from '../../controls/pressed-key.ts';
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
  const { listing, failure, typedPath, selected, fileName, setFileName, openFolder } = browser;
  const [filterIndex, setFilterIndex] = useState(0);
  const [toReplace, setToReplace] = useState<FolderEntry>();

  const filter = filters[filterIndex];
  const isOffered = ({ name }: FolderEntry) => !filter || matchesFilter(name, filter);
  const isListed = (entry: FolderEntry) =>
    entry.isFolder || (kind !== 'pick-folder' && isOffered(entry));
  const entries = (listing?.entries ?? []).filter(isListed);
  const chosen = entries.filter(({ name }) => selected.includes(name));
  const isReady = kind === 'save-file' ? fileName.trim() : kind === 'pick-folder' || chosen.length;
  const canConfirm = Boolean(listing && isReady && typedPath === undefined);
  const inUiLanguage = (text: string) => texts.fromHost[text] ?? text;
  const reason = texts.failures[failure?.error.split(':')[0] ?? ''];

  const select = (names: readonly string[]) => {
    browser.select(names);
    const last = entries.find(({ name }) => name === names.at(-1));
    if (last && !last.isFolder) setFileName(last.name);
  };
  const saveIn = (folder: string) => {
    if (/[/\\]/.test(fileName)) return void browser.openPath(resolvePath(folder, fileName));
    const name = withExtension(fileName.trim(), filter);
    const existing = listing?.entries.find((entry) => isSameName(entry.name, name));
    if (!existing) onAnswer([joinPath(folder, name)]);
    else if (existing.isFolder) openFolder(existing.path);
    else setToReplace(existing);
  };
  const confirm = () => {
    const [first] = chosen;
    if (!canConfirm || !listing) return;
    if (kind === 'save-file') saveIn(listing.path);
    else if (kind === 'pick-folder') onAnswer([first?.path ?? listing.path]);
    else if (first?.isFolder) openFolder(first.path);
    else if (first) onAnswer(chosen.map(({ path }) => path));
  };
  /** Leaving the field only shows what its path leads to. Enter opens a file as well. */
  const goTo = async (typed: string, isConfirmed: boolean) => {
    const path = resolvePath(listing?.path ?? '', typed);
    const wanted = {
      'pick-folder': 'folder',
      'open-file': isListed,
      'save-file': undefined,
    } as const;
    const entry = await browser.openTyped(path, wanted[kind]);
    const isFile = entry && !entry.isFolder;
    if (isConfirmed && kind === 'open-file' && isFile) onAnswer([entry.path]);
  };

  return (
    <DialogFrame
      heading={title ? inUiLanguage(title) : texts.titles[kind]}
      maxWidth={760}
      onCancel={() => onAnswer(null)}
      footer={
        <ConfirmButtons onCancel={() => onAnswer(null)} onConfirm={confirm} canConfirm={canConfirm}>
          {kind === 'pick-folder'
            ? texts.choose
            : t(kind === 'save-file' ? 'common.save' : 'common.open')}
        </ConfirmButtons>
      }
    >
      <PathRow
        folder={listing}
        typedPath={typedPath}
        onOpenFolder={openFolder}
        onType={browser.callOff}
        onCommit={(...typed) => void goTo(...typed)}
      />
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
      {failure && (
        <p role="alert" className="error">
          {reason ? `${reason}: ${failure.path}` : failure.error}
        </p>
      )}
      <div className="file-choice">
        {kind === 'save-file' && (
          <NameField
            name={fileName}
            isProposed={listing !== undefined}
            onChange={setFileName}
            onConfirm={confirm}
          />
        )}
        {filters.length > 0 && (
          <Select
            aria-label={texts.fileType}
            value={String(filterIndex)}
            onChange={(index) => setFilterIndex(Number(index))}
            options={filters.map((offered, index) => ({
              value: String(index),
              label: filterLabel({ ...offered, name: inUiLanguage(offered.name) }),
            }))}
          />
        )}
      </div>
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

interface PathRowProps {
  /** Absent until the first one was read. */
  readonly folder: FolderListing | undefined;
  /** Has not led to its folder, or not yet. */
  readonly typedPath: string | undefined;
  readonly onOpenFolder: (path: string) => void;
  readonly onType: () => void;
  /** `isConfirmed`: with Enter, and not just by leaving the field. */
  readonly onCommit: (path: string, isConfirmed: boolean) => void;
}

/** Where the user is, and the ways to other folders and to a new one. */
function PathRow({ folder, typedPath, onOpenFolder, onType, onCommit }: PathRowProps) {
  const t = useTexts();
  const texts = useDialogTexts();
  const [isNamingFolder, setIsNamingFolder] = useState(false);
  const row = useRef<HTMLDivElement>(null);
  const isEnterPressed = useRef(false);
  useLayoutEffect(() => {
    const field = row.current?.querySelector('input');
    // Otherwise what is typed next would go on from a folder that came late.
    if (field === document.activeElement && field?.value === folder?.path) field?.select();
  }, [folder?.path]);
  return (
    <>
      <div
        ref={row}
        className="file-path"
        onInput={onType}
        onKeyDownCapture={(press) => (isEnterPressed.current = isEnter(press))}
      >
        <IconButton
          label={texts.parentFolder}
          disabled={!folder?.parent}
          onClick={() => folder?.parent && onOpenFolder(folder.parent)}
        >
          <ArrowUp size={16} />
        </IconButton>
        <TextField
          aria-label={texts.path}
          value={typedPath ?? folder?.path ?? ''}
          onCommit={(path) => onCommit(path, isEnterPressed.current)}
        />
        <IconButton
          label={t('resource.newFolder')}
          disabled={!folder}
          onClick={() => setIsNamingFolder(true)}
        >
          <FolderPlus size={16} />
        </IconButton>
      </div>
      {isNamingFolder && folder && (
        <NewFolderDialog
          parent={folder.path}
          onCancel={() => setIsNamingFolder(false)}
          onCreated={(path) => {
            setIsNamingFolder(false);
            onOpenFolder(path);
          }}
        />
      )}
    </>
  );
}

interface NameFieldProps {
  readonly name: string;
  /** The proposed name comes with the first folder. */
  readonly isProposed: boolean;
  readonly onChange: (name: string) => void;
  readonly onConfirm: () => void;
}

/** The name of the file that is written. */
function NameField({ name, isProposed, onChange, onConfirm }: NameFieldProps) {
  const texts = useDialogTexts();
  const field = useRef<HTMLInputElement>(null);
  useLayoutEffect(() => {
    // For who types to replace it.
    if (field.current === document.activeElement) field.current?.select();
  }, [isProposed]);
  return (
    <Input
      ref={field}
      autoFocus
      aria-label={texts.fileName}
      placeholder={texts.fileName}
      value={name}
      onChange={(event) => onChange(event.target.value)}
      onKeyDown={(press) => {
        if (!isEnter(press) || !name.trim()) return;
        // The same press would answer the question that may come up.
        press.preventDefault();
        onConfirm();
      }}
    />
  );
}
