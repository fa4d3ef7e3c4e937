import { ChevronsDownUp, ChevronsUpDown, FileCode2, Save, X } from 'lucide-react';
import { type RefObject, useEffect, useRef, useState } from 'react';
import { fileNameOf } from '../../base/file-name.ts';
import type { Command, MenuEntry } from '../controls/command.ts';
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { ContextMenu } from '../controls/context-menu.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { type TextKey, useTexts } from '../i18n/texts.ts';
import {
  type CodeTab,
  type CodeTabsEvent,
  isEditable,
  isUnsaved,
  reduceCodeTabs,
} from '../state/code-tabs.ts';
import { design, designStore } from '../state/design-store.ts';
import { saveCustomFile } from '../state/save-custom-files.ts';
import { useDesign } from '../state/use-design.ts';
import { confirmOverwrite } from './changed-custom-file-dialog.tsx';
import type { CodeFolding } from './code-view.tsx';

/** The open files, and what can be done with the one in front. */
export function CodeTabStrip({ folding }: { readonly folding: RefObject<CodeFolding | null> }) {
  const t = useTexts();
  const { tabs, activePath } = useDesign((state) => state.codeTabs);
  const [menu, setMenu] = useState<{ x: number; y: number; path: string }>();
  const [asked, setAsked] = useState<CodeTabsEvent>();
  const active = tabs.find(({ relativePath }) => relativePath === activePath);

  const close = (event: CodeTabsEvent) => {
    const { codeTabs } = designStore.getState();
    const left = reduceCodeTabs(codeTabs, event).tabs;
    const isLosing = codeTabs.tabs.some((tab) => isUnsaved(tab) && !left.includes(tab));
    if (isLosing) setAsked(event);
    else design.changeCodeTabs(event);
  };
  return (
    <div className="code-tabs">
      <ul aria-label={t('menu.codePreview')}>
        {tabs.map((tab) => (
          <TabItem
            key={tab.relativePath}
            tab={tab}
            isActive={tab === active}
            onClose={() => close({ type: 'close', path: tab.relativePath })}
            onMenu={(x, y) => setMenu({ x, y, path: tab.relativePath })}
          />
        ))}
      </ul>
      {active && (
        <>
          <IconButton
            label={t('codePreview.foldAll')}
            className="small"
            onClick={() => folding.current?.foldAll()}
          >
            <ChevronsDownUp size={14} />
          </IconButton>
          <IconButton
            label={t('codePreview.unfoldAll')}
            className="small"
            onClick={() => folding.current?.unfoldAll()}
          >
            <ChevronsUpDown size={14} />
          </IconButton>
        </>
      )}
      {active && isEditable(active) && (
        <button
          type="button"
          className="btn small"
          disabled={!isUnsaved(active)}
          onClick={() => void saveCustomFile(active, confirmOverwrite)}
        >
          <Save size={14} />
          {t('codePreview.save')}
        </button>
      )}
      {menu && (
        <ContextMenu
          x={menu.x}
          y={menu.y}
          entries={tabMenu(menu.path, close)}
          onClose={() => setMenu(undefined)}
        />
      )}
      {asked && (
        <ConfirmDialog
          heading={t('codePreview.tabs.unsavedTitle')}
          subtext={t('codePreview.tabs.unsavedConfirm')}
          confirmLabel={t('common.confirm')}
          isDestructive
          onAnswer={(goOn) => {
            setAsked(undefined);
            if (goOn) design.changeCodeTabs(asked);
          }}
        />
      )}
    </div>
  );
}

interface TabItemProps {
  readonly tab: CodeTab;
  readonly isActive: boolean;
  readonly onClose: () => void;
  readonly onMenu: (x: number, y: number) => void;
}

function TabItem({ tab, isActive, onClose, onMenu }: TabItemProps) {
  const t = useTexts();
  const item = useRef<HTMLLIElement>(null);
  const { relativePath: path } = tab;
  useEffect(() => {
    if (isActive) item.current?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  }, [isActive]);
  return (
    <li
      ref={item}
      data-unsaved={isUnsaved(tab) || undefined}
      onContextMenu={(event) => {
        event.preventDefault();
        onMenu(event.clientX, event.clientY);
      }}
    >
      <button
        type="button"
        aria-current={isActive}
        title={path}
        onClick={() => design.changeCodeTabs({ type: 'select', path })}
      >
        <FileCode2 size={14} />
        <span className="cut">{fileNameOf(path)}</span>
      </button>
      <IconButton label={t('codePreview.tabs.close')} className="small" onClick={onClose}>
        <X size={12} />
      </IconButton>
    </li>
  );
}

function tabMenu(path: string, close: (event: CodeTabsEvent) => void): readonly MenuEntry[] {
  const entry = (label: TextKey, event: CodeTabsEvent): Command => ({
    id: `code.${event.type}`,
    label,
    run: () => close(event),
  });
  return [
    entry('codePreview.tabs.close', { type: 'close', path }),
    entry('codePreview.tabs.closeOthers', { type: 'closeOthers', path }),
    entry('codePreview.tabs.closeToLeft', { type: 'closeToLeft', path }),
    'line',
    entry('codePreview.tabs.closeAll', { type: 'closeAll' }),
  ];
}
