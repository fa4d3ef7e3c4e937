import {
  ClipboardPaste,
  Copy,
  Redo2,
  Scissors,
  SquareDashedMousePointer,
  Trash2,
  Undo2,
} from 'lucide-react';
import { asking } from '../../controls/asking.ts';
import type { Command } from '../../controls/command.ts';
import { confirmPickers } from '../../controls/draft-window.tsx';
import type { DesignState } from '../../state/design-state.ts';
import { design, designStore } from '../../state/design-store.ts';

const hasSelection = ({ selectedId }: DesignState): boolean => selectedId !== null;

/** What is selected inside an instance belongs to its component, and has its place there. */
export const hasMovableSelection = ({ selectedId, selectedInstanceChild }: DesignState): boolean =>
  selectedId !== null && selectedInstanceChild === null;

const onSelection = (editOne: (id: string) => unknown, editSeveral: () => unknown) => () => {
  const { selectedId, selectedIds } = designStore.getState();
  if (selectedIds.length > 1) void editSeveral();
  else if (selectedId !== null) void editOne(selectedId);
};

/** What changes the design. */
export const editCommands = {
  undo: {
    id: 'edit.undo',
    label: 'menu.undo',
    keys: 'Ctrl+Z',
    icon: <Undo2 size={16} />,
    when: ({ past }) => past.length > 0,
    run() {
      // Later, it would bring back the list around it as that was before.
      confirmPickers();
      design.undo();
    },
  },
  redo: {
    id: 'edit.redo',
    label: 'menu.redo',
    keys: 'Ctrl+Y',
    icon: <Redo2 size={16} />,
    when: ({ future }) => future.length > 0,
    run: design.redo,
  },
  cut: {
    id: 'edit.cut',
    label: 'menu.cut',
    keys: 'Ctrl+X',
    icon: <Scissors size={16} />,
    when: hasMovableSelection,
    run: onSelection(asking.cutWidget, asking.cutSelectedWidgets),
  },
  copy: {
    id: 'edit.copy',
    label: 'menu.copy',
    keys: 'Ctrl+C',
    icon: <Copy size={16} />,
    when: hasSelection,
    run: onSelection(design.copyWidget, design.copySelectedWidgets),
  },
  paste: {
    id: 'edit.paste',
    label: 'menu.paste',
    keys: 'Ctrl+V',
    icon: <ClipboardPaste size={16} />,
    when: ({ clipboard }) => Boolean(clipboard?.length),
    run: () => design.pasteWidget(),
  },
  delete: {
    id: 'edit.delete',
    label: 'menu.delete',
    keys: 'Delete',
    icon: <Trash2 size={16} />,
    when: hasMovableSelection,
    run: () => void asking.removeSelectedWidgets(),
  },
  selectAll: {
    id: 'edit.selectAll',
    label: 'menu.selectAll',
    keys: 'Ctrl+A',
    icon: <SquareDashedMousePointer size={16} />,
    run: design.selectAllWidgets,
  },
  bringForward: {
    id: 'edit.bringForward',
    label: 'toolbar.bringForward',
    icon: <LayerOrderIcon direction="forward" />,
    when: hasMovableSelection,
    run: () => design.bringForward(designStore.getState().selectedIds),
  },
  sendBackward: {
    id: 'edit.sendBackward',
    label: 'toolbar.sendBackward',
    icon: <LayerOrderIcon direction="backward" />,
    when: hasMovableSelection,
    run: () => design.sendBackward(designStore.getState().selectedIds),
  },
} satisfies Record<string, Command>;

const offsets = { forward: { filled: 2, outlined: 8 }, backward: { filled: 8, outlined: 2 } };

/** Two overlapping squares, the moved one filled. */
function LayerOrderIcon({ direction }: { readonly direction: 'forward' | 'backward' }) {
  const { filled, outlined } = offsets[direction];
  return (
    <svg width={17} height={17} stroke="currentColor" aria-hidden>
      <rect x={outlined} y={8} width={7} height={7} fill="none" />
      <rect x={filled} y={2} width={7} height={7} fill="currentColor" />
    </svg>
  );
}
