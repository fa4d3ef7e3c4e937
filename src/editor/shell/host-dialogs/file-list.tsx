import { File, Folder } from 'lucide-react';
import { type KeyboardEvent, type MouseEvent, useEffect, useRef } from 'react';
import type { FolderEntry } from '../../../bridge/window-operations.ts';
import { LongList } from '../../controls/long-list.tsx';
import { isEnter } from '../../controls/pressed-key.ts';
import { useUiLanguage } from '../../i18n/texts.ts';
import { useDialogTexts } from './dialog-texts.ts';

export interface FileListProps {
  readonly entries: readonly FolderEntry[];
  /** Names. The last one is where the keys go on from. */
  readonly selected: readonly string[];
  readonly isMultiple: boolean;
  /** Takes the keys from the beginning, so that it never takes them from a field later on. */
  readonly hasFocus: boolean;
  readonly onSelect: (names: readonly string[]) => void;
  /** A double click, or Enter. */
  readonly onOpen: (entry: FolderEntry) => void;
  readonly onParent: () => void;
}

/** What lies in a folder, for the pointer and for the keys. */
export function FileList({
  entries,
  selected,
  isMultiple,
  hasFocus,
  onSelect,
  onOpen,
  onParent,
}: FileListProps) {
  const texts = useDialogTexts();
  const list = useRef<HTMLDivElement>(null);
  const current = entries.findIndex(({ name }) => name === selected.at(-1));
  useEffect(() => {
    if (hasFocus) list.current?.focus();
  }, [hasFocus]);

  const click = ({ name }: FolderEntry, { ctrlKey, metaKey, shiftKey }: MouseEvent) => {
    const others = selected.filter((other) => other !== name);
    if (isMultiple && shiftKey) onSelect(namesBetween(entries, selected[0], name));
    else if (!isMultiple || !(ctrlKey || metaKey)) onSelect([name]);
    else onSelect(others.length < selected.length ? others : [...others, name]);
  };
  const handleKey = (press: KeyboardEvent) => {
    const entry = entries[current];
    if ((press.ctrlKey || press.metaKey) && press.key.toLowerCase() === 'a') {
      press.preventDefault();
      if (isMultiple) onSelect(fileNames(entries));
      return;
    }
    const next = entries[nextIndex(press.key, entries, current)];
    if (next) onSelect([next.name]);
    else if (isEnter(press) && entry) onOpen(entry);
    else if (press.key === 'Backspace') onParent();
    else return;
    press.preventDefault();
  };
  return (
    <div
      ref={list}
      // A list box must not be without options.
      {...(entries.length > 0
        ? { role: 'listbox', 'aria-multiselectable': isMultiple }
        : { role: 'group' })}
      tabIndex={0}
      aria-label={texts.content}
      className="file-list"
      onKeyDown={handleKey}
    >
      {entries.length === 0 && <p className="muted">{texts.empty}</p>}
      <LongList count={entries.length} rowHeight={rowHeight} currentIndex={current}>
        {(index) => {
          const entry = entries[index];
          return (
            entry && (
              <FileRow
                entry={entry}
                place={index + 1}
                count={entries.length}
                isSelected={selected.includes(entry.name)}
                onClick={(event) => click(entry, event)}
                onDoubleClick={() => onOpen(entry)}
              />
            )
          );
        }}
      </LongList>
    </div>
  );
}

/** The entries from the one that was selected first to the one that is clicked. */
function namesBetween(
  entries: readonly FolderEntry[],
  from: string | undefined,
  to: string,
): readonly string[] {
  const names = entries.map(({ name }) => name);
  const [start, end] = [Math.max(names.indexOf(from ?? to), 0), names.indexOf(to)];
  const between = fileNames(entries.slice(Math.min(start, end), Math.max(start, end) + 1));
  return start <= end ? between : between.toReversed();
}

const fileNames = (entries: readonly FolderEntry[]) =>
  entries.filter(({ isFolder }) => !isFolder).map(({ name }) => name);

/** Where a key leads from the current entry; nowhere for other keys. */
function nextIndex(key: string, entries: readonly FolderEntry[], current: number): number {
  const last = entries.length - 1;
  if (key === 'ArrowDown') return Math.min(current + 1, last);
  if (key === 'ArrowUp') return Math.max(current - 1, 0);
  if (key === 'PageDown') return Math.min(current + rowsInSight, last);
  if (key === 'PageUp') return Math.max(current - rowsInSight, 0);
  if (key === 'Home') return 0;
  if (key === 'End') return last;
  if (key.length > 1 || key === ' ') return -1;
  // A letter goes to the next name that begins with it, and past the end to the first.
  const begins = ({ name }: FolderEntry) => name.toLowerCase().startsWith(key.toLowerCase());
  const next = entries.findIndex((entry, index) => index > current && begins(entry));
  return next >= 0 ? next : entries.findIndex(begins);
}

const rowHeight = 28;
const rowsInSight = 12;

interface FileRowProps {
  readonly entry: FolderEntry;
  /** In the whole list, of which only a part is on the page. */
  readonly place: number;
  readonly count: number;
  readonly isSelected: boolean;
  readonly onClick: (event: MouseEvent) => void;
  readonly onDoubleClick: () => void;
}

function FileRow({ entry, place, count, isSelected, onClick, onDoubleClick }: FileRowProps) {
  const { name, isFolder, modifiedAt, size } = entry;
  const language = useUiLanguage();
  const modified = new Date(modifiedAt).toLocaleString(language, {
    dateStyle: 'short',
    timeStyle: 'short',
  });
  return (
    <div
      role="option"
      aria-selected={isSelected}
      aria-posinset={place}
      aria-setsize={count}
      onClick={onClick}
      onDoubleClick={onDoubleClick}
    >
      {isFolder ? <Folder size={16} /> : <File size={16} />}
      <span className="cut">{name}</span>
      <span className="muted">{modified}</span>
      <span className="muted">{!isFolder && formatSize(size, language)}</span>
    </div>
  );
}

function formatSize(bytes: number, language: string): string {
  return `${Math.ceil(bytes / 1024).toLocaleString(language)} KB`;
}
