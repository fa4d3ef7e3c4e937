/*
 * Builds the context menu of the typography list as plain data, from what the caller passes in.
 * Copy, paste and move act on the design store directly, whereas delete is handed back to the
 * caller.
 */
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import type { Command, MenuEntry } from '../../controls/command.ts';
import type { Lookup } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';

export interface TypographyMenuContext {
  /** None in the empty part of the list, where one can still paste. */
  readonly typography: Typography | undefined;
  readonly groups: readonly string[];
  readonly canPaste: boolean;
  readonly onDelete: (id: string) => void;
  readonly t: Lookup;
}

export function typographyMenu(context: TypographyMenuContext): readonly MenuEntry[] {
  const { typography, groups, canPaste, onDelete, t } = context;
  const paste: Command = {
    id: 'typography.paste',
    label: 'properties.typography.contextMenu.paste',
    when: () => canPaste,
    run: design.pasteTypography,
  };
  // Paste is the one entry that needs no typography, so it is built before this check and used by
  // both menus.
  if (!typography) return [paste];
  const { id, group } = typography;
  const isIn = (name: string | undefined) =>
    name === undefined ? group === undefined : group === name;
  // Groups A and B give three targets: no group first, then A, then B. For a typography in A the
  // condition fails for A and holds for the other two.
  const moveTo = (name: string | undefined): Command => ({
    id: `typography.group.${name ?? ''}`,
    label: { text: name ?? t('properties.typography.contextMenu.ungrouped') },
    when: () => !isIn(name),
    run: () => design.moveTypographyToGroup(id, name),
  });
  return [
    {
      id: 'typography.copy',
      label: 'properties.typography.contextMenu.copy',
      run: () => design.copyTypography(id),
    },
    paste,
    {
      id: 'typography.move',
      label: 'properties.typography.contextMenu.moveToGroup',
      entries: [undefined, ...groups].map(moveTo),
    },
    {
      id: 'typography.delete',
      label: 'properties.typography.contextMenu.delete',
      isDestructive: true,
      when: () => id !== defaultTypographyId,
      // Passes on the id only; the list then opens its delete dialog.
      run: () => onDelete(id),
    },
  ];
}
