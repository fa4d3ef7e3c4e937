import { Plus, Trash2 } from 'lucide-react';
import { Fragment, type ReactNode, useState } from 'react';
import { newId } from '../../base/ids.ts';
import { FloatingWindow, type FloatingWindowProps } from './floating-window.tsx';
import { IconButton } from './icon-button.tsx';
import { useEntryWindows, WindowOwners } from './lasting-windows.tsx';
import { Section } from './section.tsx';
import './list-editor.css';

export interface ListEditorProps<Item> {
  readonly title: string;
  readonly items: readonly Item[];
  /** Gets the whole new list, and the place in the old one of what was removed. */
  readonly onChange: (items: readonly Item[], change?: { readonly removed: number }) => void;
  /** A button each at the top. What they create goes to the end. */
  readonly adders?: readonly ListAdder<Item>[];
  /** Further buttons at the top. */
  readonly actions?: ReactNode;
  readonly removeLabel: string;
  /** So many entries always stay. */
  readonly least?: number;
  readonly emptyText?: string;
  /** The fields of an entry; with a window, the text on the button that opens it. */
  readonly children: (entry: ListEntry<Item>) => ReactNode;
  /** For entries with more fields than a line has room for. */
  readonly entryWindow?: Omit<EntryWindowProps<Item>, 'entryKey' | 'entry' | 'opening' | 'onClose'>;
  /** A new entry's window opens at once. */
  readonly opensNewEntry?: boolean;
}

export interface ListAdder<Item> {
  readonly label: string;
  readonly icon?: ReactNode;
  readonly create: () => Item;
}

export interface ListEntry<Item> {
  readonly item: Item;
  readonly index: number;
  readonly replace: (item: Item) => void;
}

/** A list that is edited entry by entry. It keeps no copy: the owner stores every change. */
export function ListEditor<Item>({
  title,
  items,
  onChange,
  adders = [],
  actions,
  removeLabel,
  least = 0,
  emptyText,
  children,
  entryWindow,
  opensNewEntry = false,
}: ListEditorProps<Item>) {
  const [openKey, setOpenKey] = useState<string>();
  const [openings, setOpenings] = useState(0);
  const openEntry = (key: string | undefined) => {
    setOpenKey(key);
    setOpenings(openings + 1);
  };
  // What is chosen in the window of a field is for its own entry, wherever that stands by then.
  const [keys, setKeys] = useState<readonly string[]>([]);
  // The user may be asked first, and keep the entry.
  const [removedKey, setRemovedKey] = useState<string>();
  if (keys.length !== items.length) {
    const left = keys.length < items.length ? keys : keys.filter((key) => key !== removedKey);
    setKeys(items.map((_, index) => left[index] ?? newId()));
  }
  const ownersOf = useEntryWindows(keys);
  const entries = items.map((item, index) => ({
    item,
    index,
    replace: (next: Item) => onChange(items.with(index, next)),
  }));
  const add = ({ create }: ListAdder<Item>) => {
    const key = newId();
    setKeys([...keys, key]);
    onChange([...items, create()]);
    if (opensNewEntry) openEntry(key);
  };
  const remove = (index: number) => {
    setRemovedKey(keys[index]);
    onChange(items.toSpliced(index, 1), { removed: index });
  };
  const addButtons = adders.map((adder) => (
    <IconButton key={adder.label} label={adder.label} onClick={() => add(adder)}>
      {adder.icon ?? <Plus size={16} />}
    </IconButton>
  ));
  return (
    <Section
      caption={title}
      actions={
        <>
          {actions}
          {addButtons}
        </>
      }
    >
      {items.length === 0 && emptyText && <p className="list-empty">{emptyText}</p>}
      <ul className="list">
        {entries.map((entry) => (
          <li key={keys[entry.index]}>
            {entryWindow ? (
              <button type="button" className="btn" onClick={() => openEntry(keys[entry.index])}>
                {children(entry)}
              </button>
            ) : (
              <WindowOwners value={ownersOf(keys[entry.index])}>{children(entry)}</WindowOwners>
            )}
            <IconButton
              label={removeLabel}
              disabled={items.length <= least}
              onClick={() => remove(entry.index)}
            >
              <Trash2 size={14} />
            </IconButton>
          </li>
        ))}
      </ul>
      {entryWindow && (
        <WindowOwners value={ownersOf(openKey)}>
          <EntryWindow
            {...entryWindow}
            entryKey={openKey}
            entry={entries.find(({ index }) => keys[index] === openKey)}
            opening={openings}
            onClose={() => setOpenKey(undefined)}
          />
        </WindowOwners>
      )}
    </Section>
  );
}

interface EntryWindowProps<Item> extends Pick<
  FloatingWindowProps,
  'initialWidth' | 'initialHeight' | 'minWidth' | 'minHeight'
> {
  readonly title: (item: Item) => string;
  readonly children: (entry: ListEntry<Item>) => ReactNode;
  /** The text of a button at the foot that closes the window. */
  readonly closeLabel?: string;
  readonly entryKey: string | undefined;
  readonly entry: ListEntry<Item> | undefined;
  /** Changes whenever the user opens an entry, be it the one that is shown already. */
  readonly opening: number;
  readonly onClose: () => void;
}

/** Where one entry of a list is edited, each change at once. */
function EntryWindow<Item>({
  title,
  children,
  closeLabel,
  entryKey,
  entry,
  opening,
  onClose,
  ...sizes
}: EntryWindowProps<Item>) {
  return (
    <FloatingWindow
      {...sizes}
      isBesideField
      open={entry !== undefined}
      opening={opening}
      onOpenChange={onClose}
      title={entry && title(entry.item)}
      footer={
        closeLabel && (
          <button type="button" className="btn primary" onClick={onClose}>
            {closeLabel}
          </button>
        )
      }
    >
      {/* A text that is still being typed belongs to its own entry, not to the next one shown. */}
      {entry && <Fragment key={entryKey}>{children(entry)}</Fragment>}
    </FloatingWindow>
  );
}
