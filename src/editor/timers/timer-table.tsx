import { useVirtualizer } from '@tanstack/react-virtual';
import { ChevronRight } from 'lucide-react';
import { useRef } from 'react';
import { groupBy, toggled } from '../../base/lists.ts';
import { actionEditorKind, timerActionKindLabelKeys } from '../../model/events/action-kinds.ts';
import type { Screen } from '../../model/project/screen.ts';
import { globalTimerScreenId, type TimerDef } from '../../model/timers/timer-def.ts';
import { type TimerRow, timerRowKey } from '../../model/timers/timer-rows.ts';
import { TimerIssueMark } from '../controls/timer-issue-mark.tsx';
import { type Lookup, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';

export interface TimerTableProps {
  readonly screens: readonly Screen[];
  /** The timers that are shown. */
  readonly rows: readonly TimerRow[];
  readonly selected?: TimerRow;
  /** The keys of the rows that are ticked, also of some that are not shown. */
  readonly checked: ReadonlySet<string>;
  readonly onCheck: (keys: ReadonlySet<string>) => void;
  /** The owners whose timers are folded away. */
  readonly closed: ReadonlySet<string>;
  readonly onClose: (ownerIds: ReadonlySet<string>) => void;
}

const lineHeight = 26;

/** The timers below the screen that they belong to. Only the lines in sight are on the page. */
export function TimerTable(props: TimerTableProps) {
  const t = useTexts();
  const { rows, selected } = props;
  const view = useRef<HTMLDivElement>(null);
  const lines = linesOf(props, t('timersPanel.globalGroup'));
  // eslint-disable-next-line react-hooks/incompatible-library -- no compiler memoizes this page
  const virtualizer = useVirtualizer({
    count: lines.length,
    getScrollElement: () => view.current,
    estimateSize: () => lineHeight,
    scrollMargin: lineHeight,
  });
  const shown = virtualizer.getVirtualItems();
  const above = (shown[0]?.start ?? lineHeight) - lineHeight;
  const below = virtualizer.getTotalSize() - above - shown.length * lineHeight;
  return (
    <div ref={view} className="timer-table">
      <table aria-rowcount={lines.length + 1}>
        <thead>
          <tr>
            <th>
              <RowsCheck {...props} of={rows} label={t('timersPanel.batch.selectAll')} />
            </th>
            <th>{t('timersPanel.col.name')}</th>
            <th>{t('timersPanel.col.period')}</th>
            <th>{t('timersPanel.col.repeat')}</th>
            <th>{t('timersPanel.col.mode')}</th>
            <th>{t('timersPanel.col.actionCount')}</th>
          </tr>
        </thead>
        <tbody>
          <tr aria-hidden style={{ height: above }} />
          {shown.map(({ index }) => {
            const line = lines[index];
            if (!line) return null;
            const { owner, row } = line;
            return row ? (
              <TimerLine
                key={timerRowKey(row)}
                {...props}
                row={row}
                isSelected={row === selected}
              />
            ) : (
              <OwnerLine key={owner.id} {...props} owner={owner} />
            );
          })}
          <tr aria-hidden style={{ height: below }} />
        </tbody>
      </table>
    </div>
  );
}

interface TimerOwner {
  readonly id: string;
  readonly name: string;
  readonly rows: readonly TimerRow[];
}

/** Each owner has a line above those of its timers. */
function linesOf({ screens, rows, closed }: TimerTableProps, globalName: string) {
  const rowsOf = groupBy(rows, ({ screenId }) => screenId);
  const owners = [{ id: globalTimerScreenId, name: globalName }, ...screens];
  return owners.flatMap(({ id, name }): { owner: TimerOwner; row?: TimerRow }[] => {
    const own = rowsOf.get(id);
    if (!own) return [];
    const owner = { id, name, rows: own };
    return [{ owner }, ...(closed.has(id) ? [] : own.map((row) => ({ owner, row })))];
  });
}

interface OwnerLineProps extends TimerTableProps {
  readonly owner: TimerOwner;
}

function OwnerLine({ owner, ...table }: OwnerLineProps) {
  const t = useTexts();
  const { id, name, rows } = owner;
  const { closed, onClose } = table;
  return (
    <tr className="timer-group">
      <td>
        <RowsCheck {...table} of={rows} label={t('timersPanel.batch.selectGroup', { name })} />
      </td>
      <td colSpan={5}>
        <button
          type="button"
          aria-expanded={!closed.has(id)}
          onClick={() => onClose(toggled(closed, id))}
        >
          <ChevronRight size={14} />
          <i data-global={id === globalTimerScreenId || undefined} />
          <span className="cut">{name}</span>
          <span className="muted">{rows.length}</span>
        </button>
      </td>
    </tr>
  );
}

interface TimerLineProps extends TimerTableProps {
  readonly row: TimerRow;
  readonly isSelected: boolean;
}

function TimerLine({ row, isSelected, ...table }: TimerLineProps) {
  const t = useTexts();
  const { screenId, scope, timer, issues } = row;
  const isGlobal = scope === 'global';
  const { varName, periodMs, repeatCount, activeOnly, actions } = timer;
  return (
    <tr
      aria-selected={isSelected}
      title={t(isGlobal ? 'timersPanel.rowHintGlobal' : 'timersPanel.rowHint')}
      onClick={() => design.selectTimer({ screenId, timerId: timer.id })}
      onDoubleClick={() => !isGlobal && design.switchScreen(screenId)}
    >
      <td onClick={(event) => event.stopPropagation()}>
        <RowsCheck {...table} of={[row]} label={varName} />
      </td>
      <td>
        <button type="button" className="timer-name">
          <span className="cut">{varName}</span>
          <TimerIssueMark issues={issues} />
        </button>
      </td>
      <td>{periodMs}</td>
      <td>{repeatCount ?? t('properties.timers.summaryForever')}</td>
      <td>
        {isGlobal
          ? t('timersPanel.scopeGlobal')
          : t(activeOnly ? 'properties.timers.modeActive' : 'properties.timers.modeAlways')}
      </td>
      <td title={timerActionsSummary(timer, t)}>{actions.length}</td>
    </tr>
  );
}

interface RowsCheckProps extends Pick<TimerTableProps, 'checked' | 'onCheck'> {
  readonly of: readonly TimerRow[];
  readonly label: string;
}

function RowsCheck({ of, label, checked, onCheck }: RowsCheckProps) {
  const keys = of.map(timerRowKey);
  return (
    <input
      type="checkbox"
      aria-label={label}
      title={of.length > 1 ? label : undefined}
      checked={keys.every((key) => checked.has(key))}
      onChange={({ target }) =>
        onCheck(
          new Set(
            target.checked ? [...checked, ...keys] : [...checked].filter((k) => !keys.includes(k)),
          ),
        )
      }
    />
  );
}

function timerActionsSummary({ actions }: TimerDef, t: Lookup): string {
  const parts = actions.map((action) => {
    if (action.type === 'call-function') return action.functionName || '—';
    const kind = actionEditorKind(action);
    return kind ? t(timerActionKindLabelKeys[kind]) : action.type;
  });
  return parts.join(t('common.comma')) || '—';
}
