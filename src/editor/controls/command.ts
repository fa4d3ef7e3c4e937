import type { ReactNode } from 'react';
import type { TextKey } from '../i18n/texts.ts';
import type { DesignState } from '../state/design-state.ts';

/** Something the user can do. Menus, shortcuts and their help read the same lists. */
export interface Command {
  readonly id: string;
  /** `text` for what has no key: the name of a project, a text with values in it. */
  readonly label: TextKey | { readonly text: string };
  /** As a menu shows them: "Ctrl+Shift+B". On a Mac, Ctrl stands for the command key. */
  readonly keys?: string;
  /** In a text field most keys belong to the field. These work there as well. */
  readonly worksWhileTyping?: boolean;
  readonly when?: (state: DesignState) => boolean;
  readonly run: () => void;

  readonly icon?: ReactNode;
  /** Makes the entry one of a group of which one is chosen. */
  readonly isChosen?: (state: DesignState) => boolean;
  readonly isDestructive?: boolean;
  readonly tooltip?: string;
  /** A second line, such as the folder of a project. */
  readonly description?: string;
  /** Stands at the end of the entry and has a click of its own. */
  readonly button?: ReactNode;
}

export interface Submenu extends Pick<Command, 'id' | 'label' | 'icon'> {
  readonly entries: readonly MenuEntry[];
}

/** "line" parts two groups. */
export type MenuEntry = Command | Submenu | 'line';

export function isAvailable(command: Command, state: DesignState): boolean {
  return command.when?.(state) ?? true;
}
