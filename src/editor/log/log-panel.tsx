/*
 * Lists the log lines of the design store, keeps the newest in view and offers a context menu to
 * copy, select or clear them. Opening the menu puts its position and entries into local state, and
 * closing it removes both.
 */
import { type MouseEvent, useLayoutEffect, useRef, useState } from 'react';
import type { MenuEntry } from '../controls/command.ts';
import { ContextMenu, type OpenMenu } from '../controls/context-menu.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design, designStore } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { LogLine } from './log-line.tsx';
import './log-panel.css';

/** What the editor and the host have told the user. */
export function LogPanel() {
  const t = useTexts();
  const logs = useDesign((state) => state.logs);
  const list = useRef<HTMLUListElement>(null);
  const [menu, setMenu] = useState<OpenMenu>();
  // A layout effect runs before the browser paints, so new lines do not first appear at the old
  // scroll position. It also scrolls down when the user had scrolled up.
  useLayoutEffect(() => {
    if (list.current) list.current.scrollTop = list.current.scrollHeight;
  }, [logs]);

  const openMenu = (event: MouseEvent<HTMLElement>) => {
    event.preventDefault();
    setMenu({ x: event.clientX, y: event.clientY, entries: logMenu(event.currentTarget) });
  };
  return (
    <>
      <ul
        ref={list}
        tabIndex={0}
        aria-label={t('log.title')}
        className="log"
        onContextMenu={openMenu}
      >
        {logs.length === 0 && <li className="muted">{t('log.empty')}</li>}
        {logs.map((line, index) => (
          <LogLine key={index} line={line} />
        ))}
      </ul>
      {menu && <ContextMenu {...menu} onClose={() => setMenu(undefined)} />}
    </>
  );
}

/**
 * Built when the menu opens. The selected text is fixed at that moment, while copying everything
 * reads the log when the entry is run and so includes lines added in between.
 */
function logMenu(list: HTMLElement): readonly MenuEntry[] {
  // An open menu takes the focus, but the selection stays.
  const selected = getSelection()?.toString() ?? '';
  return [
    {
      id: 'log.copy',
      label: 'log.contextMenu.copy',
      when: () => selected !== '',
      run: () => void navigator.clipboard.writeText(selected),
    },
    {
      id: 'log.selectAll',
      label: 'log.contextMenu.selectAll',
      // The list is the element whose handler opened the menu, so the selection stays within the
      // log.
      run: () => getSelection()?.selectAllChildren(list),
    },
    {
      id: 'log.copyAll',
      label: 'log.contextMenu.copyAll',
      run: () => void navigator.clipboard.writeText(designStore.getState().logs.join('\n')),
    },
    'line',
    {
      id: 'log.clear',
      label: 'log.contextMenu.clear',
      isDestructive: true,
      run: design.clearLog,
    },
  ];
}
