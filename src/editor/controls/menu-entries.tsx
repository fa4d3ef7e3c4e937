import { ChevronRight } from 'lucide-react';
import type { DropdownMenu, Menubar } from 'radix-ui';
import { useTexts } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';
import { type Command, isAvailable, type MenuEntry, type Submenu } from './command.ts';
import { shownKeys } from './shortcuts.ts';
import './menu.css';
import './popup.css';

/** A menu bar and a single menu have parts of their own, which look and work the same. */
export type MenuParts = Pick<
  typeof DropdownMenu | typeof Menubar,
  'Item' | 'Portal' | 'Separator' | 'Sub' | 'SubContent' | 'SubTrigger'
>;

export interface MenuEntriesProps {
  readonly entries: readonly MenuEntry[];
  readonly parts: MenuParts;
  readonly onChoose: (command: Command) => void;
}

/** What an open menu shows. */
export function MenuEntries({ entries, ...menu }: MenuEntriesProps) {
  const draw = (entry: MenuEntry, index: number) => {
    if (entry === 'line') return <menu.parts.Separator key={index} className="popup-line" />;
    if ('entries' in entry) return <SubmenuEntry key={entry.id} submenu={entry} {...menu} />;
    return <CommandEntry key={entry.id} command={entry} {...menu} />;
  };
  // There may be any number of these, such as recent projects. The others stay in sight.
  const described = entries.filter((entry) => typeof entry === 'object' && 'description' in entry);
  if (described.length === 0) return entries.map(draw);
  return (
    <>
      <div className="menu-scroll">{described.map(draw)}</div>
      {entries.filter((entry) => !described.includes(entry)).map(draw)}
    </>
  );
}

interface CommandEntryProps extends Omit<MenuEntriesProps, 'entries'> {
  readonly command: Command;
}

function CommandEntry({ command, parts, onChoose }: CommandEntryProps) {
  const label = useLabel(command.label);
  const canRun = useDesign((state) => isAvailable(command, state));
  const isChosen = useDesign((state) => command.isChosen?.(state));
  return (
    <parts.Item
      className={`popup-item ${command.isDestructive ? 'danger' : ''}`}
      disabled={!canRun}
      title={command.tooltip}
      onSelect={() => onChoose(command)}
      {...(command.isChosen && { role: 'menuitemradio', 'aria-checked': isChosen })}
    >
      {command.isChosen && <span className="menu-dot" />}
      <span className="popup-mark">{command.icon}</span>
      <span className="menu-label">
        {label}
        {command.description && <small>{command.description}</small>}
      </span>
      {command.keys && <kbd>{shownKeys(command.keys)}</kbd>}
      {command.button}
    </parts.Item>
  );
}

interface SubmenuEntryProps extends Omit<MenuEntriesProps, 'entries'> {
  readonly submenu: Submenu;
}

function SubmenuEntry({ submenu, parts, onChoose }: SubmenuEntryProps) {
  const label = useLabel(submenu.label);
  return (
    <parts.Sub>
      <parts.SubTrigger className="popup-item">
        <span className="popup-mark">{submenu.icon}</span>
        <span className="menu-label">{label}</span>
        <ChevronRight size={14} />
      </parts.SubTrigger>
      <parts.Portal>
        <parts.SubContent className="popup menu" collisionPadding={4}>
          <MenuEntries entries={submenu.entries} parts={parts} onChoose={onChoose} />
        </parts.SubContent>
      </parts.Portal>
    </parts.Sub>
  );
}

function useLabel(label: Command['label']): string {
  const t = useTexts();
  return typeof label === 'string' ? t(label) : label.text;
}
