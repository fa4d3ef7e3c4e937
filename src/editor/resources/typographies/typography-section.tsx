/*
 * Renders one group of the list: a header that folds, renames and takes drops, and a row for each
 * typography while it is open. Clicks and menus go up to the list through callbacks, whereas
 * renaming a group and dropping a typography call the design store directly. Dragging links rows
 * and headers through the DOM: a row starts the drag, and the `data-typography-group` attribute of
 * a header tells which group it was dropped on.
 */
import { ChevronDown, ChevronRight, FolderClosed, TriangleAlert } from 'lucide-react';
import type { MouseEvent, PointerEvent } from 'react';
import { isMissingFontFile } from '../../../model/resources/missing-font-files.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import {
  baseTypographyVariant,
  type TypographyBucket,
} from '../../../model/typographies/typography-lookup.ts';
import { dragItem } from '../../controls/drag-item.ts';
import { useFontLabel } from '../../controls/fonts/use-font-label.ts';
import { NameInput } from '../../controls/name-input.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { typographyUsage } from '../use-usage.ts';

export interface TypographySectionProps {
  /**
   * Its items have already been through the search, so the number in the header counts matches,
   * not all members of the group.
   */
  readonly section: TypographyBucket;
  readonly isCollapsed: boolean;
  readonly isRenamed: boolean;
  readonly selectedId: string | undefined;
  readonly onToggle: () => void;
  /** Nothing when the name is no longer edited. */
  readonly onRename: (name: string | undefined) => void;
  readonly onSelect: (id: string) => void;
  readonly onTypographyMenu: (event: MouseEvent, typography?: Typography) => void;
  readonly onGroupMenu: (event: MouseEvent, name: string) => void;
}

/** A group with its typographies, which takes others that are dropped on its name. */
export function TypographySection({
  section: { name, items },
  isCollapsed,
  isRenamed,
  selectedId,
  onToggle,
  onRename,
  onSelect,
  onTypographyMenu,
  onGroupMenu,
}: TypographySectionProps) {
  const t = useTexts();
  // The capital letter matters: JSX would take a lower-case name for an HTML element.
  const Chevron = isCollapsed ? ChevronRight : ChevronDown;
  // A double click is preceded by two clicks, so the fold toggles twice and ends as it was before
  // the name is edited. Without a group name, `onRename` gets undefined and no input opens. The
  // header of those in no group also leaves a right click unhandled, so it bubbles up to the list,
  // which opens the menu of the empty area.
  return (
    <section>
      <div
        className="typography-group"
        data-typography-group={name ?? ''}
        onContextMenu={(event) => name !== undefined && onGroupMenu(event, name)}
      >
        {name !== undefined && isRenamed ? (
          <NameInput
            name={name}
            onRename={(newName) => design.renameTypographyGroup(name, newName)}
            onClose={() => onRename(undefined)}
          />
        ) : (
          <button
            type="button"
            aria-expanded={!isCollapsed}
            onClick={onToggle}
            onDoubleClick={() => onRename(name)}
          >
            <Chevron size={14} />
            <FolderClosed size={14} />
            <span className="cut">{name ?? t('properties.typography.contextMenu.ungrouped')}</span>
            <small>{items.length}</small>
          </button>
        )}
      </div>
      {!isCollapsed &&
        items.map((typography) => (
          <TypographyRow
            key={typography.id}
            typography={typography}
            isSelected={typography.id === selectedId}
            onSelect={onSelect}
            onContextMenu={(event) => onTypographyMenu(event, typography)}
          />
        ))}
    </section>
  );
}

interface TypographyRowProps {
  readonly typography: Typography;
  readonly isSelected: boolean;
  readonly onSelect: (id: string) => void;
  readonly onContextMenu: (event: MouseEvent) => void;
}

function TypographyRow({ typography, isSelected, onSelect, onContextMenu }: TypographyRowProps) {
  const t = useTexts();
  const { id } = typography;
  // Can be undefined, which is why the font label falls back to an empty file name and the size is
  // read with `?.`.
  const base = baseTypographyVariant(typography);
  const font = useFontLabel(base?.fontFile ?? '');
  const assets = useDesign(({ kzProject }) => kzProject?.assets);
  // Variants for different languages may share a font. Three variants with files a, a and b are
  // checked, and named in the warning, as a and b.
  const files = new Set(typography.variants.map(({ fontFile }) => fontFile));
  // Until the assets are there, no file is reported as missing.
  const missing = [...files].filter((file) => assets && isMissingFontFile(file, { assets }));
  const count = useDesign((state) => typographyUsage(state).get(id)?.length ?? 0);
  return (
    <button
      type="button"
      className="typography-row"
      aria-current={isSelected || undefined}
      onClick={() => onSelect(id)}
      onContextMenu={onContextMenu}
      onPointerDown={(press) => dragTypography(press, id)}
    >
      <span className="cut">
        {id}{' '}
        {missing.length > 0 && (
          <TriangleAlert size={12} className="error" aria-hidden={false}>
            <title>{t('properties.typography.fontMissing', { files: missing.join(', ') })}</title>
          </TriangleAlert>
        )}
      </span>
      <small title={t('properties.typography.usageCount', { count })}>{count}</small>
      <small className="cut muted" title={base?.fontFile}>
        {font} {base?.size}px
      </small>
    </button>
  );
}

/** Puts a typography into the group on whose name it is dropped. */
function dragTypography(press: PointerEvent<HTMLElement>, id: string): void {
  dragItem(press, {
    findDrop(under) {
      // The pointer may be over an icon or the text inside a header, so the search climbs from
      // there. Rows are siblings of the header, not children, so a drop on a row finds no group.
      const group = under.closest<HTMLElement>('[data-typography-group]');
      if (!group) return undefined;
      // Those in no group stand under a name of their own.
      const name = group.dataset.typographyGroup || undefined;
      // The header writes `''` for no group, which was turned into undefined above, so a drop
      // there takes the typography out of its group. The move itself waits in `carryOut`.
      return { marked: [group], carryOut: () => design.moveTypographyToGroup(id, name) };
    },
    list: press.currentTarget.closest('.typography-sections'),
  });
}
