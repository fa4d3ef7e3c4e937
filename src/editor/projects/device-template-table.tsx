import { ChevronDown, ChevronRight } from 'lucide-react';
import type { BoardTemplateEntry } from '../../bridge/board-template-operations.ts';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import { BoardImagePreview } from './board-image-preview.tsx';
import type { BoardSeries } from './device-template.ts';

export interface DeviceTemplateTableProps {
  readonly groups: readonly BoardSeries[];
  /** The id of the chosen one. */
  readonly value: string;
  readonly collapsedSeries: ReadonlySet<string>;
  readonly onToggleSeries: (series: string) => void;
  readonly onSelect: (board: BoardTemplateEntry) => void;
}

const headers = [
  'wizard.deviceTemplate.select',
  'wizard.deviceTemplate.boardImage',
  'wizard.deviceTemplate.boardModel',
  'wizard.deviceTemplate.resolution',
  'wizard.deviceTemplate.busInterface',
  'wizard.deviceTemplate.sram',
] as const satisfies readonly TextKey[];

/** The boards of each series below its name. */
export function DeviceTemplateTable({
  groups,
  value,
  collapsedSeries,
  onToggleSeries,
  onSelect,
}: DeviceTemplateTableProps) {
  const t = useTexts();
  return (
    <table className="board-table">
      <thead>
        <tr>
          {headers.map((key) => (
            <th key={key}>{t(key)}</th>
          ))}
        </tr>
      </thead>
      {groups.map(({ name, boards }) => {
        const isCollapsed = collapsedSeries.has(name);
        const Chevron = isCollapsed ? ChevronRight : ChevronDown;
        return (
          <tbody key={name}>
            <tr className="board-series">
              <th colSpan={headers.length}>
                <button
                  type="button"
                  aria-expanded={!isCollapsed}
                  onClick={() => onToggleSeries(name)}
                >
                  <Chevron size={14} />
                  {name} ({boards.length})
                </button>
              </th>
            </tr>
            {!isCollapsed &&
              boards.map((board) => (
                <BoardRow
                  key={board.id}
                  board={board}
                  isChosen={board.id === value}
                  onSelect={() => onSelect(board)}
                />
              ))}
          </tbody>
        );
      })}
    </table>
  );
}

interface BoardRowProps {
  readonly board: BoardTemplateEntry;
  readonly isChosen: boolean;
  readonly onSelect: () => void;
}

function BoardRow({ board, isChosen, onSelect }: BoardRowProps) {
  const { deviceName, resolution, busInterface, sram } = board;
  return (
    <tr
      data-selected={isChosen || undefined}
      onClick={({ currentTarget }) => {
        onSelect();
        // Enter goes on from here.
        currentTarget.querySelector('input')?.focus();
      }}
    >
      <td>
        <input
          type="radio"
          name="template"
          aria-label={deviceName}
          autoFocus={isChosen}
          checked={isChosen}
          // A press reaches the row; the arrow keys only come here.
          onClick={(event) => event.stopPropagation()}
          onChange={onSelect}
        />
      </td>
      <td>
        <BoardImagePreview entry={board} />
      </td>
      <td>{deviceName}</td>
      {[resolution, busInterface, sram].map((text, index) => (
        <td key={headers[index + 3]}>{text || '—'}</td>
      ))}
    </tr>
  );
}
