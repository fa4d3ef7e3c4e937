/*
 * Lists the typographies by group and lets the user search, fold, add, rename, move and delete
 * them. Sections are worked out anew on each render from the props, the stored groups and the
 * search text. Local state keeps what is passing: folded sections, the group whose name is being
 * edited, the open menu and what is about to be deleted. Menu entries and section headers mostly
 * set this state, and the dialogs at the end of the markup act on it. The selection belongs to the
 * parent and is changed through `onSelect`.
 */
import { FolderPlus, Plus } from 'lucide-react';
import { type MouseEvent, useState } from 'react';
import { toggled } from '../../../base/lists.ts';
import { isFound } from '../../../base/search.ts';
import { numberedName } from '../../../model/naming/free-name.ts';
import { defaultTypographyId } from '../../../model/typographies/default-typography.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { groupTypographies } from '../../../model/typographies/typography-lookup.ts';
import type { MenuEntry } from '../../controls/command.ts';
import { ConfirmDialog } from '../../controls/confirm-dialog.tsx';
import { ContextMenu, type OpenMenu } from '../../controls/context-menu.tsx';
import { FoldAllButtons } from '../../controls/fold-all-buttons.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { SearchField } from '../../controls/search-field.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { DeleteTypographyDialog } from './delete-typography-dialog.tsx';
import { typographyMenu } from './typography-menu.ts';
import { TypographySection } from './typography-section.tsx';

/** Stands for those in no group where the name of a group is expected. */
const ungroupedKey = '__ungrouped__';

export interface TypographyListProps {
  readonly typographies: readonly Typography[];
  readonly selectedId: string | undefined;
  readonly onSelect: (id: string) => void;
}

export function TypographyList({ typographies, selectedId, onSelect }: TypographyListProps) {
  const t = useTexts();
  const groups = useDesign(({ kzProject }) => kzProject?.typographyGroups) ?? none;
  const clipboard = useDesign((state) => state.typographyClipboard);
  const [search, setSearch] = useState('');
  // Holds the keys of the folded sections, not of the open ones, so a group that was just added
  // starts open. Typographies in no group are kept here under `ungroupedKey`.
  const [collapsed, setCollapsed] = useState<ReadonlySet<string>>(new Set());
  const [renamed, setRenamed] = useState<string>();
  const [menu, setMenu] = useState<OpenMenu>();
  const [deletedId, setDeletedId] = useState<string>();
  const [deletedGroup, setDeletedGroup] = useState<string>();

  // Ids are filtered after grouping, so an empty group still shows while nothing is searched for.
  // With a search that matches one id in group A and none in B, only A remains. A search of blanks
  // hides no section for being empty. Folding still applies during a search: a folded section with
  // matches stays folded.
  const sections = groupTypographies(typographies, groups)
    .map(({ name, items }) => ({
      name,
      items: items.filter(({ id }) => isFound(search, [id])),
    }))
    .filter(({ items }) => !search.trim() || items.length > 0);
  const toggle = (key: string) => setCollapsed(toggled(collapsed, key));
  const addTypography = () => {
    const id = numberedName('Typography_', (name) =>
      typographies.some((other) => other.id === name),
    );
    design.addTypography(id);
    // Selected right after it is added, because the parent shows its first typography for an id it
    // can't find.
    onSelect(id);
  };
  const addGroup = () => {
    const name = numberedName('Group_', (taken) => groups.includes(taken));
    design.addTypographyGroup(name);
    // The section with this name shows an input in place of its header button, so the new group
    // can be named at once.
    setRenamed(name);
  };
  const openMenu = (event: MouseEvent, entries: readonly MenuEntry[]) => {
    event.preventDefault();
    // The rows lie inside the container that has a context menu handler of its own. If the event
    // went on to it, that handler would run second and replace the row's entries with those for
    // the empty area.
    event.stopPropagation();
    setMenu({ x: event.clientX, y: event.clientY, entries });
  };
  const openTypographyMenu = (event: MouseEvent, typography?: Typography) => {
    // A right click on a row also selects it, so the details shown are those of the typography the
    // menu acts on. In the empty area the selection stays as it is.
    if (typography) onSelect(typography.id);
    const canPaste = clipboard !== null;
    openMenu(event, typographyMenu({ typography, groups, canPaste, onDelete: setDeletedId, t }));
  };
  const openGroupMenu = (event: MouseEvent, name: string) =>
    openMenu(event, [
      {
        id: 'group.rename',
        label: 'properties.typography.group.rename',
        run: () => setRenamed(name),
      },
      {
        id: 'group.remove',
        label: 'properties.typography.group.remove',
        isDestructive: true,
        run: () => setDeletedGroup(name),
      },
    ]);
  return (
    <div className="typography-list">
      <div className="typography-bar">
        <SearchField
          label={t('properties.typography.searchPlaceholder')}
          value={search}
          onChange={setSearch}
        />
        <FoldAllButtons
          expandLabel={t('properties.typography.expandAll')}
          collapseLabel={t('properties.typography.collapseAll')}
          onExpand={() => setCollapsed(new Set())}
          onCollapse={() => setCollapsed(new Set([...groups, ungroupedKey]))}
        />
        <IconButton
          label={t('properties.typography.group.add')}
          className="small"
          onClick={addGroup}
        >
          <FolderPlus size={14} />
        </IconButton>
        <IconButton
          label={t('properties.typography.add')}
          className="small"
          onClick={addTypography}
        >
          <Plus size={14} />
        </IconButton>
      </div>
      <div className="typography-sections" onContextMenu={(event) => openTypographyMenu(event)}>
        {sections.map((section) => {
          // The section of those in no group has no name, but folding and React both need a string
          // key.
          const key = section.name ?? ungroupedKey;
          return (
            <TypographySection
              key={key}
              section={section}
              isCollapsed={collapsed.has(key)}
              isRenamed={section.name !== undefined && section.name === renamed}
              selectedId={selectedId}
              onToggle={() => toggle(key)}
              onRename={setRenamed}
              onSelect={onSelect}
              onTypographyMenu={openTypographyMenu}
              onGroupMenu={openGroupMenu}
            />
          );
        })}
      </div>
      {menu && <ContextMenu {...menu} closesOnLeave onClose={() => setMenu(undefined)} />}
      {deletedId !== undefined && (
        <DeleteTypographyDialog
          id={deletedId}
          onDeleted={() => onSelect(defaultTypographyId)}
          onClose={() => setDeletedId(undefined)}
        />
      )}
      {deletedGroup !== undefined && (
        <ConfirmDialog
          heading={t('properties.typography.group.removeConfirmTitle')}
          subtext={t('properties.typography.group.removeConfirmMessage', { name: deletedGroup })}
          confirmLabel={t('common.delete')}
          isDestructive
          onAnswer={(isConfirmed) => {
            // The dialog reports yes and no through the same callback. The group is removed only
            // on yes, while the dialog closes after either answer.
            if (isConfirmed) design.removeTypographyGroup(deletedGroup);
            setDeletedGroup(undefined);
          }}
        />
      )}
    </div>
  );
}

const none: readonly never[] = [];
