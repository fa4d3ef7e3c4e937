import { isFound } from '../../../base/search.ts';
import type { ComponentDef } from '../../../model/components/component-def.ts';
import {
  widgetCategories,
  type WidgetCategory,
  type WidgetDef,
} from '../../../model/widgets/widget-def.ts';
import { paletteNames } from '../palette-names.ts';

export type PaletteCategory = 'all' | WidgetCategory | 'custom-components';

export interface PaletteEntries {
  /** One for each category, also where nothing was found. */
  readonly groups: readonly PaletteGroup[];
  readonly components: readonly ComponentDef[];
  /** Without a search, a project without components still has its place for them. */
  readonly hasComponentPlace: boolean;
}

interface PaletteGroup {
  readonly category: WidgetCategory;
  readonly defs: readonly WidgetDef[];
}

/** All that can be added to a design; in a search, what has the text in a name. */
export function findPaletteEntries(
  defs: readonly WidgetDef[],
  components: readonly ComponentDef[],
  search: string,
): PaletteEntries {
  const found = defs.filter((def) => isFound(search, [paletteSearchText(def)]));
  const foundComponents = components.filter(({ name }) => isFound(search, [name]));
  return {
    groups: widgetCategories.map((category) => ({
      category,
      defs: found.filter((def) => def.category === category),
    })),
    components: foundComponents,
    hasComponentPlace: search.trim() === '' || foundComponents.length > 0,
  };
}

function paletteSearchText({ displayName, type }: WidgetDef): string {
  return [displayName, type, ...paletteNames(type)].join(' ');
}

/** What the palette shows of it under one category. */
export function entriesIn(entries: PaletteEntries, category: PaletteCategory): PaletteEntries {
  const isShown = (other: PaletteCategory) => category === 'all' || category === other;
  return {
    ...entries,
    groups: entries.groups.filter((group) => group.defs.length > 0 && isShown(group.category)),
    hasComponentPlace: entries.hasComponentPlace && isShown('custom-components'),
  };
}
