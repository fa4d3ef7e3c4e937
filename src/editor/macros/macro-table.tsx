/*
 * Draws the macros of one kind as rows with a name, a value and notes, and with a column for
 * removing them if they are the user's. Typed text is held by useCommitOnBlur and then committed
 * to the store under the index of the row. The checks mark a field but do not hold a commit back.
 * After a commit, the issues that come with the new row decide on the mark together with the
 * check.
 */
import { Trash2 } from 'lucide-react';
import type { Ref } from 'react';
import type { MacroRow } from '../../model/macros/macro-rows.ts';
import { isValidMacroName, isValidMacroValue } from '../../model/macros/macro-rules.ts';
import { DataTable, type TableColumn } from '../controls/data-table.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { Input } from '../controls/text-fields.tsx';
import type { ColumnWidths } from '../controls/use-column-widths.ts';
import { useCommitOnBlur } from '../controls/use-commit-on-blur.ts';
import type { NewRowFocus } from '../controls/use-new-row-focus.ts';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { renameMacro } from '../state/image-settings-changes.ts';

export interface MacroTableProps {
  readonly kind: MacroRow['kind'];
  readonly rows: readonly MacroRow[];
  readonly widths: ColumnWidths;
  readonly search: string;
  /** Has just been added, maybe out of sight. */
  readonly newName?: string;
  readonly newRowFocus: NewRowFocus;
}

export function MacroTable({ kind, rows, widths, search, newName, newRowFocus }: MacroTableProps) {
  const t = useTexts();
  const columns: readonly TableColumn[] = [
    { key: 'name', width: '35fr', isResizable: true, header: t('macroPanel.name') },
    { key: 'value', width: '25fr', isResizable: true, header: t('macroPanel.value') },
    {
      key: 'source',
      width: '40fr',
      isResizable: true,
      isFilling: true,
      header: t('macroPanel.source'),
    },
    ...(kind === 'user' ? [{ key: 'remove', width: 40 }] : []),
  ];
  // The marked row is found by its name. Once the new macro is renamed or filtered out, findIndex
  // gives -1 and no row matches.
  return (
    <DataTable
      label={t('macroPanel.title')}
      columns={columns}
      widths={widths}
      search={search}
      hasTallRows
      markedRow={rows.findIndex(({ name }) => name === newName)}
      rowCount={rows.length}
      rowAt={(index) => {
        const row = rows[index];
        return row && { key: row.index, cells: cellsOf(row) };
      }}
      emptyText={t(search.trim() ? 'macroPanel.searchEmpty' : `macroPanel.${kind}Empty`)}
    />
  );

  // The name field of the new row gets take as its ref, so the focus requested when adding can
  // reach the field once it is mounted.
  function cellsOf(row: MacroRow) {
    // The rows are filtered by kind and search, so changes use the index that the row carries and
    // not its position in the table. The issues are split between the fields: value-invalid marks
    // the value, and another issue marks the name.
    const { index, name, value, issues } = row;
    return [
      <ValidatedCommitInput
        ref={name === newName ? newRowFocus.take : undefined}
        aria-label={t('macroPanel.name')}
        value={name}
        readOnly={kind === 'system'}
        isValid={isValidMacroName}
        isInvalid={issues.some((issue) => issue !== 'value-invalid')}
        onCommit={(text) => renameMacro(index, text)}
      />,
      <ValidatedCommitInput
        aria-label={t('macroPanel.value')}
        value={value}
        placeholder={t(valuePlaceholder(row))}
        isValid={(text) => isValidMacroValue(text, kind)}
        isInvalid={issues.includes('value-invalid')}
        onCommit={(text) => design.updateMacro(index, { value: text })}
      />,
      <MacroNotes row={row} />,
      <IconButton
        label={t('macroPanel.remove')}
        className="small"
        onClick={() => design.removeMacro(index)}
      >
        <Trash2 size={14} />
      </IconButton>,
    ];
  }
}

/**
 * Chooses the hint for an empty value. For a system macro the end of the name decides: X_SIZE gets
 * the hint for sizes, X_ADDR the general one.
 */
function valuePlaceholder({ kind, name }: MacroRow): TextKey {
  if (kind === 'user') return 'macroPanel.valuePlaceholderUser';
  return name.endsWith('_SIZE')
    ? 'macroPanel.valuePlaceholderSize'
    : 'macroPanel.valuePlaceholderSystem';
}

/** What lies at the address, and what is wrong with the macro. */
function MacroNotes({ row }: { readonly row: MacroRow }) {
  // A shared address and an alias conflict are warnings and leave the fields unmarked, whereas the
  // issues are errors that also mark the name or value field in cellsOf.
  const t = useTexts();
  const { resources, isAddressShared, issues, hasAliasName } = row;
  return (
    <div className="notes macro-notes">
      <div className="cut" title={resources}>
        {resources}
      </div>
      {isAddressShared && <p className="warn">{t('macroPanel.sharedAddress')}</p>}
      {issues.map((issue) => (
        <p key={issue} className="error">
          {t(`macroPanel.issue.${issue}`)}
        </p>
      ))}
      {hasAliasName && <p className="warn">{t('macroPanel.aliasConflict')}</p>}
    </div>
  );
}

interface ValidatedCommitInputProps {
  readonly ref?: Ref<HTMLInputElement>;
  readonly 'aria-label': string;
  readonly value: string;
  readonly onCommit: (text: string) => void;
  /** Judges the text while it is typed. One that fails is stored all the same. */
  readonly isValid: (text: string) => boolean;
  /** Something else is wrong with it. */
  readonly isInvalid: boolean;
  readonly placeholder?: string;
  readonly readOnly?: boolean;
}

/** A C name or value. */
function ValidatedCommitInput({
  value,
  onCommit,
  isValid,
  isInvalid,
  ...field
}: ValidatedCommitInputProps) {
  // The check judges the text as it stands in the field, while isInvalid speaks of the stored
  // macro. Either is enough for the mark, so a field can stay marked during typing although its
  // new text would pass the check.
  const editing = useCommitOnBlur(value, onCommit);
  return (
    <Input
      {...field}
      {...editing}
      className="macro-text"
      aria-invalid={isInvalid || !isValid(editing.value)}
    />
  );
}
