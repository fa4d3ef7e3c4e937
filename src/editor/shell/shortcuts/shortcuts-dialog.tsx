import { FolderOpen, Keyboard, type LucideIcon, Pencil, Play, Search } from 'lucide-react';
import { Fragment, useState } from 'react';
import { subsequenceMatch } from '../../../base/search.ts';
import type { Command } from '../../controls/command.ts';
import { DialogWindow } from '../../controls/dialog-window.tsx';
import { EmptyState } from '../../controls/empty-state.tsx';
import { openDialog, type OpenedDialogProps } from '../../controls/open-dialog.tsx';
import { isMac } from '../../controls/shortcuts.ts';
import { Input } from '../../controls/text-fields.tsx';
import { type Lookup, useTexts } from '../../i18n/texts.ts';
import {
  type Shortcut,
  type ShortcutGroup,
  shortcutsKeys,
  shortcutTable,
} from './shortcut-table.ts';
import './shortcuts-dialog.css';

/** Opens the list of keys. The other help commands stand apart, since the list reads theirs. */
export const shortcutsCommand: Command = {
  id: 'help.shortcuts',
  label: 'menu.shortcuts',
  keys: shortcutsKeys,
  worksWhileTyping: true,
  icon: <Keyboard size={16} />,
  run: () => openDialog(ShortcutsDialog),
};

function ShortcutsDialog({ onClose }: OpenedDialogProps) {
  const t = useTexts();
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={t('shortcuts.dialogTitle')}
      initialWidth={520}
      initialHeight={560}
      minWidth={420}
      minHeight={380}
    >
      <ShortcutList />
    </DialogWindow>
  );
}

const shortcutGroups: readonly { readonly key: ShortcutGroup; readonly Icon: LucideIcon }[] = [
  { key: 'project', Icon: FolderOpen },
  { key: 'edit', Icon: Pencil },
  { key: 'runAndHelp', Icon: Play },
];

/** Made anew each time the window opens, so that the search starts empty. */
function ShortcutList() {
  const t = useTexts();
  const [search, setSearch] = useState('');
  const found = shortcutTable.filter((shortcut) => isFound(shortcut, search, t));
  const groups = shortcutGroups
    .map((group) => ({
      ...group,
      shortcuts: found.filter((shortcut) => shortcut.group === group.key),
    }))
    .filter(({ shortcuts }) => shortcuts.length > 0);
  return (
    <div className="shortcuts">
      <Input
        placeholder={t('shortcuts.search')}
        aria-label={t('shortcuts.search')}
        value={search}
        onChange={(event) => setSearch(event.target.value)}
      />
      <div className="shortcut-groups" tabIndex={0}>
        {found.length === 0 && (
          <EmptyState icon={<Search size={24} />} text={t('shortcuts.noResults')} />
        )}
        {groups.map(({ key, Icon, shortcuts }) => (
          <section key={key}>
            <h3 className="caption">
              <Icon size={14} />
              {t(`shortcuts.groups.${key}`)}
            </h3>
            {shortcuts.map(({ action, keys }) => (
              <div key={action} className="shortcut">
                {t(action)}
                <ShortcutKeys keys={keys} />
              </div>
            ))}
          </section>
        ))}
      </div>
      <p className="hint">{t('shortcuts.editingHint')}</p>
    </div>
  );
}

function isFound({ action, keys }: Shortcut, search: string, t: Lookup): boolean {
  const texts = [t(action), formatShortcutKeys(keys, t).join(' ')];
  return texts.some((text) => subsequenceMatch(search, text));
}

const macSymbols: Readonly<Record<string, string>> = {
  Ctrl: '⌘',
  Shift: '⇧',
  Alt: '⌥',
  Delete: '⌫',
};

/** The keys of "Ctrl+Shift+B" one by one, as this machine's keyboard names them. */
function formatShortcutKeys(keys: string, t: Lookup): readonly string[] {
  const names: Readonly<Record<string, string>> = {
    Click: t('shortcuts.keys.click'),
    Drag: t('shortcuts.keys.drag'),
    Arrows: '↑↓←→',
    ...(isMac && macSymbols),
  };
  return keys.split('+').map((key) => names[key] ?? key);
}

function ShortcutKeys({ keys }: { readonly keys: string }) {
  const names = formatShortcutKeys(keys, useTexts());
  return (
    <span className="shortcut-keys" aria-label={names.join(' + ')}>
      {names.map((name, index) => (
        <Fragment key={name}>
          {index > 0 && '+'}
          <kbd>{name}</kbd>
        </Fragment>
      ))}
    </span>
  );
}
