/*
 * Lists the text fields of the widgets, one row for each, with a column for each language. A field
 * bound to a key shows that key's translations, which open for editing on a click, and offers to
 * be unbound. A field without a key shows its fixed text in each language column and offers to be
 * bound to a new key. Rows come from the parent, already searched; edits of texts go back to it,
 * while binding goes straight to the design store.
 */
import { Unlink } from 'lucide-react';
import { ownValue } from '../../base/own-value.ts';
import type { I18nView } from '../../model/texts/languages.ts';
import { listFieldLabelKey, type TextBindingRow } from '../../model/texts/text-bindings.ts';
import { DataTable, type TableColumn, type TableRow } from '../controls/data-table.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { jumpToUsage } from '../controls/usage-list.tsx';
import { useColumnWidths } from '../controls/use-column-widths.ts';
import { useTypeName } from '../controls/use-type-name.ts';
import { type Lookup, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { translationColumnDefaultWidth, translationColumnMinWidth } from './language-columns.tsx';
import { TranslationValueButton } from './translation-value-editor.tsx';

export interface TextBindingTableProps {
  readonly i18n: I18nView;
  readonly rows: readonly TextBindingRow[];
  readonly search: string;
  readonly onEditText: (key: string, language: string) => void;
}

/** The texts of all screens, with the translations that stand for them. */
export function TextBindingTable({ i18n, rows, search, onEditText }: TextBindingTableProps) {
  const t = useTexts();
  const widths = useColumnWidths(translationColumnMinWidth);
  const { languages } = i18n;
  // Each bound row looks up its key once per language, so the entries are put into a map rather
  // than searched again for each cell.
  const entries = new Map(i18n.entries.map(({ key, values }) => [key, values]));

  // The order has to match that of the cells in rowAt: three fixed columns, one for each language,
  // then the action. With two languages both have six.
  const columns: readonly TableColumn[] = [
    { key: 'screen', width: 130, isResizable: true, header: t('i18nPanel.columnScreen') },
    { key: 'widget', width: 170, isResizable: true, header: t('i18nPanel.columnWidget') },
    { key: 'property', width: 140, isResizable: true, header: t('i18nPanel.columnProperty') },
    ...languages.map(({ code, displayName }) => ({
      key: `language:${code}`,
      width: translationColumnDefaultWidth,
      isResizable: true,
      header: <span className="cut">{displayName || code}</span>,
    })),
    { key: 'action', width: 44, isFilling: true },
  ];
  const rowAt = (index: number): TableRow | undefined => {
    const row = rows[index];
    // An index beyond the rows gives no row instead of failing.
    if (!row) return undefined;
    // Whether boundKey is set decides both the language cells and the last one. A key that has no
    // entry, or no text in a language, shows as an empty button that can still be clicked to edit.
    const { screenId, screenName, widgetId, field, boundKey, staticText } = row;
    // A widget can have several text fields, and a list field several items, so it takes all four
    // parts to tell rows apart. As JSON the parts can't run into each other; a field that isn't a
    // list has no index, which is written as null, as in ["s1","w1","text",null].
    return {
      key: JSON.stringify([screenId, widgetId, field, row.index]),
      cells: [
        <span className="cut muted">{screenName}</span>,
        <WidgetButton row={row} onClick={() => jumpToUsage(row)} />,
        <span className="cut">{propertyLabel(row, t)}</span>,
        ...languages.map(({ code, displayName }) =>
          boundKey ? (
            <TranslationValueButton
              label={displayName || code}
              value={ownValue(entries.get(boundKey) ?? {}, code) ?? ''}
              onEdit={() => onEditText(boundKey, code)}
            />
          ) : (
            <i className="cut static-text" title={staticText}>
              {staticText}
            </i>
          ),
        ),
        boundKey ? (
          <IconButton
            label={t('i18nPanel.unbind')}
            className="small"
            onClick={() => design.bindTextKey(row, '')}
          >
            <Unlink size={14} />
          </IconButton>
        ) : (
          <button
            type="button"
            className="btn ghost small"
            onClick={() => design.bindToNewTextKey(row, staticText)}
          >
            {t('i18nPanel.bind')}
          </button>
        ),
      ],
    };
  };
  return (
    <DataTable
      label={t('i18nPanel.title')}
      columns={columns}
      widths={widths}
      search={search}
      rowCount={rows.length}
      rowAt={rowAt}
      emptyText={t('i18nPanel.emptyWidgets')}
    />
  );
}

interface WidgetButtonProps {
  readonly row: TextBindingRow;
  readonly onClick: () => void;
}

/**
 * A component of its own because the type name comes from a hook: rowAt runs once per row, as
 * often as the table needs, and hooks may not be called that way.
 */
function WidgetButton({ row, onClick }: WidgetButtonProps) {
  const typeName = useTypeName(row.widgetType);
  return (
    <button type="button" className="btn ghost small" title={typeName} onClick={onClick}>
      <span className="cut">{row.widgetVarName}</span>
    </button>
  );
}

/**
 * A field that isn't a list goes by its own name. An item of a list gets the list's label, or the
 * field's name if it has no label, and a number that starts at 1: index 0 of an unlabelled field
 * 'options' gives 'options 1'.
 */
function propertyLabel({ field, index }: TextBindingRow, t: Lookup): string {
  const item = listFieldLabelKey(field);
  if (index === undefined) return field;
  return `${item ? t(`i18nPanel.fieldLabel.${item}`) : field} ${index + 1}`;
}
