import type { TextKey } from '../../i18n/texts.ts';
import { buildCommands } from '../commands/build-commands.tsx';
import { editCommands } from '../commands/edit-commands.tsx';
import { helpCommands } from '../commands/help-commands.tsx';
import { projectCommands } from '../commands/project-commands.tsx';

export type ShortcutGroup = 'project' | 'edit' | 'runAndHelp';

export interface Shortcut {
  readonly action: TextKey;
  readonly group: ShortcutGroup;
  /** Joined by "+", as in a command. "Arrows", "Click" and "Drag" stand for what is no single key. */
  readonly keys: string;
}

/** The keys of the command that shows this table. */
export const shortcutsKeys = 'Ctrl+/';

/** What the help lists: the keys of the commands, and gestures on the canvas. */
export const shortcutTable: readonly Shortcut[] = [
  { action: 'shortcuts.newProject', group: 'project', keys: projectCommands.new.keys },
  { action: 'shortcuts.openProject', group: 'project', keys: projectCommands.open.keys },
  { action: 'shortcuts.saveProject', group: 'project', keys: projectCommands.save.keys },
  { action: 'shortcuts.exportProject', group: 'project', keys: projectCommands.export.keys },
  { action: 'shortcuts.undo', group: 'edit', keys: editCommands.undo.keys },
  { action: 'shortcuts.redo', group: 'edit', keys: editCommands.redo.keys },
  { action: 'shortcuts.cut', group: 'edit', keys: editCommands.cut.keys },
  { action: 'shortcuts.copy', group: 'edit', keys: editCommands.copy.keys },
  { action: 'shortcuts.paste', group: 'edit', keys: editCommands.paste.keys },
  { action: 'shortcuts.delete', group: 'edit', keys: editCommands.delete.keys },
  { action: 'shortcuts.selectAll', group: 'edit', keys: editCommands.selectAll.keys },
  { action: 'shortcuts.moveWidget', group: 'edit', keys: 'Arrows' },
  { action: 'shortcuts.nudgeWidget', group: 'edit', keys: 'Shift+Arrows' },
  { action: 'shortcuts.passThroughSelect', group: 'edit', keys: 'Alt+Click' },
  { action: 'shortcuts.marqueeSelect', group: 'edit', keys: 'Shift+Drag' },
  { action: 'shortcuts.compile', group: 'runAndHelp', keys: buildCommands.compile.keys },
  { action: 'shortcuts.run', group: 'runAndHelp', keys: buildCommands.run.keys },
  { action: 'shortcuts.help', group: 'runAndHelp', keys: helpCommands.manual.keys },
  { action: 'shortcuts.showShortcuts', group: 'runAndHelp', keys: shortcutsKeys },
];
