import { Plus, Trash2 } from 'lucide-react';
import { shownCells } from '../../../model/widgets/shown-entries.ts';
import { IconButton } from '../../controls/icon-button.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { TranslatableInput } from '../lists/translatable-input.tsx';
import type { WidgetSectionProps } from '../widget-section.ts';
import './lv_table.css';

export function TableCellsEditor({ widget }: WidgetSectionProps) {
  const t = useTexts();
  const rows = shownCells(widget);
  const columns = rows[0] ?? [];
  const write = (tableCells: typeof rows) => design.setWidgetLists(widget.id, { tableCells });
  return (
    <section className="section">
      <div className="table-tools">
        <button
          type="button"
          className="btn small"
          onClick={() => write([...rows, columns.map(() => '')])}
        >
          <Plus size={12} />
          {t('properties.table.addRow')}
        </button>
        <button
          type="button"
          className="btn small"
          onClick={() => write(rows.map((row) => [...row, '']))}
        >
          <Plus size={12} />
          {t('properties.table.addColumn')}
        </button>
      </div>
      <div className="table-cells">
        <table>
          <thead>
            <tr>
              <th />
              {columns.map((_, column) => (
                <th key={column} scope="col">
                  {column + 1}
                  <IconButton
                    label={t('properties.table.removeColumn')}
                    className="small"
                    disabled={columns.length === 1}
                    onClick={() => write(rows.map((row) => row.toSpliced(column, 1)))}
                  >
                    <Trash2 size={12} />
                  </IconButton>
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {rows.map((row, rowIndex) => (
              <tr key={rowIndex}>
                <th scope="row">{rowIndex + 1}</th>
                {row.map((cell, column) => (
                  <td key={column}>
                    <div>
                      <TranslatableInput
                        widget={widget}
                        field="tableCells"
                        index={rowIndex * columns.length + column}
                        value={cell}
                        name={t('properties.table.cell', { row: rowIndex + 1, column: column + 1 })}
                        onChange={(text) => write(rows.with(rowIndex, row.with(column, text)))}
                      />
                    </div>
                  </td>
                ))}
                <td>
                  <IconButton
                    label={t('properties.table.removeRow')}
                    className="small"
                    disabled={rows.length === 1}
                    onClick={() => write(rows.toSpliced(rowIndex, 1))}
                  >
                    <Trash2 size={12} />
                  </IconButton>
                </td>
              </tr>
            ))}
          </tbody>
        </table>
      </div>
    </section>
  );
}
