import { defaultRangeExtractor, type Range, useVirtualizer } from '@tanstack/react-virtual';
import {
  type KeyboardEvent,
  type MouseEvent as ReactMouseEvent,
  type PointerEvent,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import type { MenuEntry } from '../../controls/command.ts';
import { ContextMenu } from '../../controls/context-menu.tsx';
import type { DesignState } from '../../state/design-state.ts';
import { designStore } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { ScreenContextMenu } from '../screens/screen-context-menu.tsx';
import { treeIndent, treeRowHeight, treeRowId } from './tree-row-frame.tsx';
import { TreeRowView } from './tree-row-view.tsx';
import type { TreeRow } from './tree-rows.ts';
import { selectedRowKey, selectItem } from './tree-selection.ts';

/** The menu that the canvas has for a widget as well. */
export type WidgetMenu = (state: DesignState, id: string) => readonly MenuEntry[];

export interface TreeListProps {
  readonly label: string;
  readonly documentName: string;
  readonly rows: readonly TreeRow[];
  readonly widgetMenu: WidgetMenu;
  readonly onToggle: (key: string) => void;
}

/** However many rows there are, only those in sight are on the page. */
export function TreeList({ label, documentName, rows, widgetMenu, onToggle }: TreeListProps) {
  const list = useRef<HTMLDivElement>(null);
  const [pressedKey, setPressedKey] = useState<string>();
  const [renamedKey, setRenamedKey] = useState<string>();
  const [menu, setMenu] = useState<OpenMenu>();
  const selectedKey = useDesign(selectedRowKey);
  const indexOf = (key: string | undefined) => rows.findIndex(({ item }) => item.key === key);

  const widest = rows.reduce((width, row) => Math.max(width, labelStart(row)), 0);

  // eslint-disable-next-line react-hooks/incompatible-library -- no compiler memoizes this page
  const virtualizer = useVirtualizer({
    count: rows.length,
    getScrollElement: () => list.current,
    estimateSize: () => treeRowHeight,
    getItemKey: (index) => rows[index]?.item.key ?? index,
    // Scrolled out of sight, a row that is dragged or renamed would be let go.
    rangeExtractor(range: Range) {
      const kept = [indexOf(pressedKey), indexOf(renamedKey)].filter((index) => index >= 0);
      return [...new Set([...defaultRangeExtractor(range), ...kept])];
    },
  });
  const showSelected = useEffectEvent(() => {
    const index = indexOf(selectedKey);
    const row = rows[index];
    // Without one there, or with the screen as a whole selected, the list stays where it is.
    if (index > 0 && row && list.current) {
      scrollIntoView(list.current, labelStart(row), index * treeRowHeight);
    }
  });
  useEffect(() => showSelected(), [selectedKey]);

  const rename = ({ item }: TreeRow) => {
    if (item.kind === 'widget' || (item.kind === 'root' && !isComponentEdited())) {
      setRenamedKey(item.key);
    }
  };
  const handleKey = (event: KeyboardEvent) => {
    const step = treeKeys[event.key];
    if (!step || event.target !== event.currentTarget) return;
    event.preventDefault();
    const { toggled, selected, renamed } = step(rows, indexOf(selectedKey));
    if (toggled) onToggle(toggled.item.key);
    if (selected) selectItem(selected.item);
    if (renamed) rename(renamed);
  };
  return (
    <>
      <div
        ref={list}
        role="tree"
        aria-multiselectable
        tabIndex={0}
        aria-label={label}
        aria-activedescendant={selectedKey && treeRowId(selectedKey)}
        className="tree-list"
        onKeyDown={handleKey}
        onPointerDown={(event) => setPressedKey(rowKeyOf(event))}
        onContextMenu={(event) => handMenuKeyOn(event, selectedKey)}
      >
        <div
          className="tree-rows"
          style={{ height: virtualizer.getTotalSize(), minWidth: widest + minLabelWidth }}
        >
          {virtualizer.getVirtualItems().map(({ index, key, start }) => {
            const row = rows[index];
            return (
              row && (
                <TreeRowView
                  key={key}
                  row={row}
                  top={start}
                  documentName={documentName}
                  isRenamed={key === renamedKey}
                  onToggle={() => onToggle(row.item.key)}
                  onRename={() => rename(row)}
                  onRenamed={() => setRenamedKey(undefined)}
                  onContextMenu={(event) => {
                    event.preventDefault();
                    setMenu({ x: event.clientX, y: event.clientY, row });
                  }}
                />
              )
            );
          })}
        </div>
      </div>
      {menu && (
        <RowMenu
          {...menu}
          widgetMenu={widgetMenu}
          onRename={() => rename(menu.row)}
          onClose={() => setMenu(undefined)}
        />
      )}
    </>
  );
}

interface OpenMenu {
  readonly x: number;
  readonly y: number;
  readonly row: TreeRow;
}

interface RowMenuProps extends OpenMenu {
  readonly widgetMenu: WidgetMenu;
  readonly onRename: () => void;
  readonly onClose: () => void;
}

function RowMenu({ row: { item }, widgetMenu, onRename, ...menu }: RowMenuProps) {
  const [entries] = useState(() =>
    item.kind === 'widget' ? widgetMenu(designStore.getState(), item.widget.id) : [],
  );
  return item.kind === 'root' ? (
    <ScreenContextMenu {...menu} screenId={item.documentId} onRequestRename={onRename} />
  ) : (
    <ContextMenu {...menu} entries={entries} closesOnLeave />
  );
}

/** In a deep tree the list is scrolled sideways before a label gets shorter than this. */
const minLabelWidth = 140;

const labelStart = ({ branches }: TreeRow): number => branches.length * treeIndent;

/** Scrolls by as little as shows the row. The virtualizer's own way takes several layouts. */
function scrollIntoView(list: HTMLElement, left: number, top: number): void {
  const lowest = top + treeRowHeight - list.clientHeight;
  const rightmost = left + minLabelWidth - list.clientWidth;
  list.scrollTop = Math.min(top, Math.max(lowest, list.scrollTop));
  list.scrollLeft = Math.min(left, Math.max(rightmost, list.scrollLeft));
}

const isComponentEdited = (): boolean => designStore.getState().activeComponentId !== null;

/** A row that is in sight. */
const findTreeRow = (key: string): Element | null =>
  document.querySelector(`[data-tree-row="${CSS.escape(key)}"]`);

/** The menu key asks the list, where the focus is. A right click asks a row. */
function handMenuKeyOn(event: ReactMouseEvent, selectedKey = ''): void {
  const row = findTreeRow(selectedKey);
  if (event.target !== event.currentTarget || !row) return;
  const { left, bottom } = row.getBoundingClientRect();
  const place = { clientX: left, clientY: bottom };
  row.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true, ...place }));
}

function rowKeyOf({ target }: PointerEvent): string | undefined {
  const row = target instanceof Element ? target.closest<HTMLElement>('[data-tree-row]') : null;
  return row?.dataset.treeRow;
}

/** What a key does to the rows. */
interface TreeStep {
  readonly selected?: TreeRow;
  readonly toggled?: TreeRow;
  readonly renamed?: TreeRow;
}

/** `index` is the selected row; -1 while that is out of sight. */
const treeKeys: Readonly<Record<string, (rows: readonly TreeRow[], index: number) => TreeStep>> = {
  ArrowDown: (rows, index) => ({ selected: rows[index + 1] }),
  ArrowUp: (rows, index) => ({ selected: rows[index - 1] }),
  ArrowRight(rows, index) {
    const row = rows[index];
    if (row?.isExpanded) return { selected: rows[index + 1] };
    return row?.hasRowsBelow ? { toggled: row } : {};
  },
  ArrowLeft(rows, index) {
    const row = rows[index];
    if (!row || row.isExpanded) return { toggled: row };
    const above = rows.slice(0, index);
    return { selected: above.findLast(({ branches }) => branches.length < row.branches.length) };
  },
  F2: (rows, index) => ({ renamed: rows[index] }),
};
