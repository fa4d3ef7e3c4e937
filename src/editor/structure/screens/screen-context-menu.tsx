import { useState } from 'react';
import type { MenuEntry } from '../../controls/command.ts';
import { ContextMenu } from '../../controls/context-menu.tsx';
import { copyIdCommands } from '../../controls/copy-id-commands.ts';
import type { DesignState } from '../../state/design-state.ts';
import { design, designStore } from '../../state/design-store.ts';
import { deleteScreenAfterAsking } from './delete-screen-dialog.tsx';

export interface ScreenContextMenuProps {
  readonly x: number;
  readonly y: number;
  readonly screenId: string;
  readonly onRequestRename: () => void;
  readonly onClose: () => void;
}

export function ScreenContextMenu({ screenId, onRequestRename, ...place }: ScreenContextMenuProps) {
  const [entries] = useState(() => screenMenu(designStore.getState(), screenId, onRequestRename));
  return <ContextMenu {...place} entries={entries} closesOnLeave />;
}

function screenMenu(state: DesignState, id: string, rename: () => void): readonly MenuEntry[] {
  const screenName = state.kzProject?.screens.find((screen) => screen.id === id)?.name ?? '';
  return [
    { id: 'screen.copy', label: 'widgetTree.screenMenu.copy', run: () => design.copyScreen(id) },
    {
      id: 'screen.paste',
      label: 'widgetTree.screenMenu.paste',
      when: ({ screenClipboard }) => screenClipboard !== null,
      run: design.pasteScreen,
    },
    {
      id: 'screen.delete',
      label: 'widgetTree.screenMenu.delete',
      isDestructive: true,
      when: ({ kzProject }) => (kzProject?.screens.length ?? 0) > 1,
      run: () => void deleteScreenAfterAsking(id),
    },
    'line',
    { id: 'screen.rename', label: 'widgetTree.screenMenu.rename', run: rename },
    {
      id: 'screen.setInitial',
      label: 'widgetTree.screenMenu.setInitial',
      when: ({ kzProject }) => kzProject?.screens[0]?.id !== id,
      run: () => design.setInitialScreen(id),
    },
    'line',
    ...copyIdCommands(state, { screenName }),
  ];
}
