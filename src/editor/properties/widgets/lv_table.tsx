import { Plus, Trash2 } from 'lucide-react';
import type { Change } from '../../../base/change-fields.ts';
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
  const reshape = (change: Change<typeof rows>) => design.reshapeTable(widget.id, change);
  return (
    <section className="section">
      <div className="table-tools">
        <button
          type="button"
          className="btn small"
          onClick={() => reshape((cells) => [...cells, columns.map(() => '')])}
        >
          <Plus size={12} />
          {t('properties.table.addRow')}
        </button>
        <button
          type="button"
          className="btn small"
          onClick={() => reshape((cells) => cells.map((row) => [...row, '']))}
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
                    onClick={() => reshape((cells) => cells.map((row) => row.toSpliced(column, 1)))}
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
                        onChange={(text) => {
                          const tableCells = rows.with(rowIndex, row.with(column, text));
                          design.setWidgetLists(widget.id, { tableCells });
                        }}
                      />
                    </div>
                  </td>
                ))}
                <td>
                  <IconButton
                    label={t('properties.table.removeRow')}
                    className="small"
                    disabled={rows.length === 1}
                    onClick={() => reshape((cells) => cells.toSpliced(rowIndex, 1))}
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
