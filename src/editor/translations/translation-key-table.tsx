/*
 * Shows the translation entries as a table: a checkbox, the key, a count of its usages and a
 * button for each language's text. Selection, renaming, editing and usages are reported to the
 * parent, which holds their state; only adding a language goes from here to the design store. The
 * parent passes the full set of entries as well as those the search has found: the found ones
 * become the rows, the full set gives each row a lasting identity. A small popover in the last
 * header asks for the name of a new language.
 */
import { Plus } from 'lucide-react';
import { useMemo, useState } from 'react';
import { toggled } from '../../base/lists.ts';
import { ownValue } from '../../base/own-value.ts';
import type { UsageMap } from '../../model/resources/usage-map.ts';
import type { I18nEntry } from '../../model/texts/i18n-table.ts';
import type { I18nView } from '../../model/texts/languages.ts';
import { DataTable, type TableColumn, type TableRow } from '../controls/data-table.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { Popover, PopoverPanel, PopoverToggle } from '../controls/popover.tsx';
import { isEnter } from '../controls/pressed-key.ts';
import { Input } from '../controls/text-fields.tsx';
import { useColumnWidths } from '../controls/use-column-widths.ts';
import type { NewRowFocus } from '../controls/use-new-row-focus.ts';
import { useTexts } from '../i18n/texts.ts';
import { addLanguage, languageColumn, translationColumnMinWidth } from './language-columns.tsx';
import { TranslationCellInput } from './translation-cell-input.tsx';
import { TranslationValueButton } from './translation-value-editor.tsx';

export interface TranslationKeyTableProps {
  /**
   * Holds all entries, whatever the search; the languages for the columns also come from here.
   */
  readonly i18n: I18nView;
  /** The entries that the search has found. */
  readonly entries: readonly I18nEntry[];
  readonly search: string;
  readonly usage: UsageMap;
  readonly selectedKeys: ReadonlySet<string>;
  /**
   * Gets the whole new selection, not just the key that changed.
   */
  readonly onSelect: (keys: ReadonlySet<string>) => void;
  readonly onAdd: () => void;
  readonly onRename: (key: string, newKey: string) => void;
  readonly onEditText: (key: string, language: string) => void;
  readonly onShowUsage: (key: string) => void;
  /**
   * The row of this key is marked. Its key field also gets newRowFocus.take as its ref, so it is
   * the only row that can take the focus meant for a new one.
   */
  readonly highlightedKey?: string;
  readonly newRowFocus: NewRowFocus;
}

/** All texts of the project's interface, a column for each language. */
export function TranslationKeyTable({
  i18n,
  entries,
  search,
  usage,
  selectedKeys,
  onSelect,
  onAdd,
  onRename,
  onEditText,
  onShowUsage,
  highlightedKey,
  newRowFocus,
}: TranslationKeyTableProps) {
  const t = useTexts();
  const widths = useColumnWidths(translationColumnMinWidth);
  const { languages } = i18n;
  // A row keeps its fields, and with them the focus, when its key is renamed.
  const places = useMemo(
    () => new Map(i18n.entries.map((entry, place) => [entry, place])),
    [i18n.entries],
  );
  // An empty list would pass every(), so its length is tested too. With 5 found entries and 4 of
  // them selected the box is clear, and a click selects the 5; a second click empties the
  // selection. Both replace the old selection, including keys that the search hides.
  const isAllSelected = entries.length > 0 && entries.every(({ key }) => selectedKeys.has(key));

  // The key column sticks at 32 because the checkbox column before it is 32 wide; the two numbers
  // have to change together. map hands languageColumn the index as its second argument, which
  // becomes the place used for dragging. The last column is only a header: rowAt gives it no cell.
  const columns: readonly TableColumn[] = [
    {
      key: 'checkbox',
      width: 32,
      stickyAt: 0,
      header: (
        <input
          type="checkbox"
          aria-label={t('i18nPanel.columnKey')}
          checked={isAllSelected}
          onChange={() => onSelect(new Set(isAllSelected ? [] : entries.map(({ key }) => key)))}
        />
      ),
    },
    { key: 'key', width: 220, stickyAt: 32, isResizable: true, header: t('i18nPanel.columnKey') },
    {
      key: 'references',
      width: 150,
      isResizable: true,
      header: (
        <span className="cut" title={t('i18nPanel.columnReferences')}>
          {t('i18nPanel.columnReferences')}
        </span>
      ),
    },
    ...languages.map(languageColumn),
    {
      key: 'addLanguage',
      width: 36,
      isFilling: true,
      header: (
        <AddLanguageInput
          existingNames={languages.map(({ displayName }) => displayName)}
          onAdd={(name) => addLanguage(name, languages)}
        />
      ),
    },
  ];
  const rowAt = (index: number): TableRow | undefined => {
    const entry = entries[index];
    // An index beyond the found entries gives no row.
    if (!entry) return undefined;
    const { key, values } = entry;
    // A key that is used nowhere may be missing from the map, which counts as 0 and shows the note
    // for unused keys instead of a button.
    const count = usage.get(key)?.length ?? 0;
    // The place is that in the full set, not among the found rows: if the search leaves only the
    // third entry, it is row 0 but keeps the key 2. The lookup goes by object, so the search has
    // to pass on the same entry objects; for any other the text key stands in.
    return {
      key: places.get(entry) ?? key,
      cells: [
        <input
          type="checkbox"
          aria-label={key}
          checked={selectedKeys.has(key)}
          onChange={() => onSelect(toggled(selectedKeys, key))}
        />,
        <TranslationCellInput
          ref={key === highlightedKey ? newRowFocus.take : undefined}
          aria-label={t('i18nPanel.columnKey')}
          className="translation-key"
          value={key}
          onCommit={(newKey) => onRename(key, newKey)}
        />,
        count > 0 ? (
          <button type="button" className="btn ghost small" onClick={() => onShowUsage(key)}>
            {t('i18nPanel.viewReferences', { count })}
          </button>
        ) : (
          <i className="muted">{t('i18nPanel.orphanKey')}</i>
        ),
        ...languages.map(({ code, displayName }) => (
          <TranslationValueButton
            label={displayName || code}
            value={ownValue(values, code) ?? ''}
            onEdit={() => onEditText(key, code)}
          />
        )),
      ],
    };
  };
  // With no highlighted key among the rows, findIndex gives -1 and no row is marked. The button
  // for adding a key shows only if the project has no entries at all and at least one language; a
  // search that finds nothing shows just the text.
  return (
    <DataTable
      label={t('i18nPanel.title')}
      columns={columns}
      widths={widths}
      search={search}
      rowCount={entries.length}
      rowAt={rowAt}
      markedRow={entries.findIndex(({ key }) => key === highlightedKey)}
      keepsHeader
      emptyText={t('i18nPanel.emptyEntries')}
      emptyAction={
        i18n.entries.length === 0 &&
        languages.length > 0 && (
          <button type="button" className="btn" onClick={onAdd}>
            <Plus size={14} />
            {t('i18nPanel.addKey')}
          </button>
        )
      }
    />
  );
}

interface AddLanguageInputProps {
  readonly existingNames: readonly string[];
  readonly onAdd: (displayName: string) => void;
}

/** Asks for the name of a new language. */
function AddLanguageInput({ existingNames, onAdd }: AddLanguageInputProps) {
  const t = useTexts();
  const [isOpen, setIsOpen] = useState(false);
  const [text, setText] = useState('');
  const name = text.trim();
  // Outer spaces and case don't make a name new: ' german ' is a duplicate of 'German'. An empty
  // name isn't called a duplicate, so no error shows before anything is typed.
  const isDuplicate =
    name !== '' && existingNames.some((other) => other.trim().toLowerCase() === name.toLowerCase());
  // Clears the text on opening as well as on closing, so a name that was given up doesn't come
  // back.
  const toggle = (open: boolean) => {
    setIsOpen(open);
    setText('');
  };
  const add = () => {
    // Enter gets here without the button, so its disabled state isn't enough to keep a duplicate
    // out. An empty name does nothing, and the popover stays open.
    if (!name || isDuplicate) return;
    onAdd(name);
    toggle(false);
  };
  return (
    <Popover open={isOpen} onOpenChange={toggle}>
      <PopoverToggle>
        <IconButton label={t('i18nPanel.addLanguage')} className="small">
          <Plus size={14} />
        </IconButton>
      </PopoverToggle>
      <PopoverPanel label={t('i18nPanel.addLanguage')} align="end" className="add-language">
        <strong>{t('i18nPanel.addLanguage')}</strong>
        <div className="fields">
          <Input
            autoFocus
            aria-label={t('i18nPanel.newLanguageNamePlaceholder')}
            placeholder={t('i18nPanel.newLanguageNamePlaceholder')}
            value={text}
            aria-invalid={isDuplicate}
            onChange={({ target }) => setText(target.value)}
            onKeyDown={(press) => {
              if (isEnter(press)) add();
            }}
          />
          <button type="button" className="btn primary" disabled={isDuplicate} onClick={add}>
            {t('common.confirm')}
          </button>
        </div>
        {isDuplicate && <p className="error">{t('i18nPanel.duplicateLanguageName')}</p>}
      </PopoverPanel>
    </Popover>
  );
}
