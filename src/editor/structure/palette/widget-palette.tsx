import {
  Gauge,
  Image,
  LayoutGrid,
  QrCode,
  Shapes,
  SlidersHorizontal,
  SquareMousePointer,
  Table2,
  TextCursorInput,
} from 'lucide-react';
import { memo, type ReactNode, useDeferredValue, useMemo, useRef, useState } from 'react';
import { type WidgetCategory } from '../../../model/widgets/widget-def.ts';
import { EmptyState } from '../../controls/empty-state.tsx';
import { PopOutButton } from '../../controls/pop-out-button.tsx';
import { SearchField } from '../../controls/search-field.tsx';
import { useOneTabStop } from '../../controls/use-one-tab-stop.ts';
import { ComponentIcon } from '../../controls/widget-type-icon.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { useWidgetRegistry } from '../../preview/editor-profiles.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import {
  entriesIn,
  findPaletteEntries,
  type PaletteCategory,
  type PaletteEntries,
} from './palette-entries.ts';
import { ComponentPaletteItem, PaletteItem } from './palette-entry.tsx';
import '../side-panel.css';
import './palette.css';

const categoryIcons: Readonly<Record<WidgetCategory, ReactNode>> = {
  Button: <SquareMousePointer size={18} />,
  Text: <TextCursorInput size={18} />,
  Table: <Table2 size={18} />,
  Shape: <Shapes size={18} />,
  Gauge: <Gauge size={18} />,
  Image: <Image size={18} />,
  Progress: <SlidersHorizontal size={18} />,
  Advanced: <QrCode size={18} />,
};

/** Outlives the panel, which is made anew when it gets a window of its own. */
let lastCategory: PaletteCategory = 'all';

/** Everything that can be put on a screen. */
export function WidgetPalette() {
  const t = useTexts();
  const defs = useWidgetRegistry().getAllWidgets();
  const components = useDesign((state) => state.kzProject?.components) ?? noComponents;
  const isPoppedOut = useDesign((state) => state.isPalettePoppedOut);
  const [search, setSearch] = useState('');
  const [category, setCategory] = useState(lastCategory);
  const isComponentEdited = useDesign((state) => state.activeComponentId !== null);
  const list = useRef<HTMLDivElement>(null);
  const listKeys = useOneTabStop(list);

  const selectCategory = (next: PaletteCategory) => {
    lastCategory = next;
    setCategory(next);
    list.current?.scrollTo({ top: 0 });
  };
  const changeSearch = (text: string) => {
    if (search.trim() === '' && text.trim() !== '') selectCategory('all');
    setSearch(text);
  };
  const query = useDeferredValue(search);
  const entries = useMemo(
    () => findPaletteEntries(defs, components, query),
    [defs, components, query],
  );
  const shownEntries = useMemo(() => entriesIn(entries, category), [entries, category]);
  return (
    <div className="palette">
      <div className="panel-header">
        <SearchField label={t('palette.search')} value={search} onChange={changeSearch} />
        {!isPoppedOut && (
          <PopOutButton isNarrow label={t('palette.popOut')} onClick={design.togglePalettePopOut} />
        )}
      </div>
      <CategoryRail entries={entries} category={category} onSelect={selectCategory} />
      <div ref={list} className="palette-list" {...listKeys}>
        <EntryList
          entries={shownEntries}
          hasHeadings={category === 'all'}
          isComponentEdited={isComponentEdited}
        />
      </div>
    </div>
  );
}

const noComponents: readonly never[] = [];

interface CategoryRailProps {
  readonly entries: PaletteEntries;
  readonly category: PaletteCategory;
  readonly onSelect: (category: PaletteCategory) => void;
}

function CategoryRail({ entries, category: selected, onSelect }: CategoryRailProps) {
  const t = useTexts();
  const rail = useRef<HTMLElement>(null);
  const railKeys = useOneTabStop(rail);
  return (
    <nav ref={rail} className="palette-rail" aria-label={t('palette.categoriesNav')} {...railKeys}>
      <PaletteCategoryButton
        label={t('palette.categories.all')}
        icon={<LayoutGrid size={18} />}
        active={selected === 'all'}
        onSelect={() => onSelect('all')}
      />
      {entries.groups.map(({ category, defs }) => (
        <PaletteCategoryButton
          key={category}
          label={t(categoryLabel(category))}
          icon={categoryIcons[category]}
          category={category}
          active={selected === category}
          disabled={defs.length === 0}
          onSelect={() => onSelect(category)}
        />
      ))}
      <hr />
      <PaletteCategoryButton
        label={t('component.paletteCategoryShort')}
        fullLabel={t('component.paletteCategory')}
        icon={<ComponentIcon size={16} />}
        category="custom-components"
        active={selected === 'custom-components'}
        disabled={!entries.hasComponentPlace}
        onSelect={() => onSelect('custom-components')}
      />
    </nav>
  );
}

interface PaletteCategoryButtonProps {
  readonly label: string;
  /** Where the rail has no room for the whole name. */
  readonly fullLabel?: string;
  readonly icon: ReactNode;
  readonly category?: PaletteCategory;
  readonly active: boolean;
  readonly disabled?: boolean;
  readonly onSelect: () => void;
}

function PaletteCategoryButton({
  label,
  fullLabel = label,
  icon,
  category,
  active,
  disabled,
  onSelect,
}: PaletteCategoryButtonProps) {
  return (
    <button
      type="button"
      className="palette-category"
      data-category={category}
      title={fullLabel}
      aria-label={fullLabel}
      aria-current={active || undefined}
      disabled={disabled}
      onClick={onSelect}
    >
      {icon}
      <span className="cut">{label}</span>
    </button>
  );
}

interface EntryListProps {
  readonly entries: PaletteEntries;
  readonly hasHeadings: boolean;
  readonly isComponentEdited: boolean;
}

const EntryList = memo(function EntryList(props: EntryListProps) {
  const { entries, hasHeadings, isComponentEdited } = props;
  const t = useTexts();
  const { groups, components, hasComponentPlace } = entries;
  if (groups.length === 0 && !hasComponentPlace) {
    return <EmptyState text={t('palette.noResults')} />;
  }
  return (
    <>
      {groups.map(({ category, defs }) => (
        <section key={category}>
          {hasHeadings && <h3>{t(categoryLabel(category))}</h3>}
          <div className="palette-grid">
            {defs.map((def) => (
              <PaletteItem key={def.type} def={def} />
            ))}
          </div>
        </section>
      ))}
      {hasComponentPlace && (
        <section>
          {hasHeadings && <h3>{t('component.paletteCategory')}</h3>}
          {components.length === 0 ? (
            <NoComponents />
          ) : (
            <div className="palette-grid">
              {components.map((component) => (
                <ComponentPaletteItem
                  key={component.id}
                  component={component}
                  disabled={isComponentEdited}
                />
              ))}
            </div>
          )}
        </section>
      )}
    </>
  );
});

function NoComponents() {
  const t = useTexts();
  return (
    <div className="palette-empty">
      <p>{t('component.paletteEmpty')}</p>
      <button
        type="button"
        className="btn"
        onClick={() => design.addComponent({ openForEdit: true })}
      >
        {t('component.paletteNew')}
      </button>
    </div>
  );
}

function categoryLabel(category: WidgetCategory) {
  return `palette.categories.${category.toLowerCase() as Lowercase<WidgetCategory>}` as const;
}
