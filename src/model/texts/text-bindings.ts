import { ownValue } from '../../base/own-value.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import { type CollectUsage, usageCollector } from '../resources/usage-map.ts';
import type { WidgetNode } from '../widgets/widget-node.ts';
import { walkWidgets } from '../widgets/widget-tree.ts';
import { listTextSetterTable, textSetterTable } from './text-setters.ts';
import { listFieldTexts } from './widget-texts.ts';

/** Where a text of the design stands. */
export interface TextPlace {
  readonly screenId: string;
  readonly widgetId: string;
  /** A text property, or the list that the text is an item of. */
  readonly field: string;
  /** The place in that list. */
  readonly index?: number;
}

/** A text of the design that can be a translation. */
export interface TextBindingRow extends TextPlace {
  readonly screenName: string;
  readonly widgetVarName: string;
  readonly widgetType: string;
  /** The translation key that is shown in place of the text. */
  readonly boundKey?: string;
  readonly staticText: string;
}

/** The texts of all screens. */
export function collectTextBindings(project: ProjectDocument | null): readonly TextBindingRow[] {
  return (project?.screens ?? []).flatMap(({ id: screenId, name: screenName, widgets }) =>
    [...walkWidgets(widgets)].flatMap((widget) =>
      textsOf(widget).map((text) => ({
        screenId,
        screenName,
        widgetId: widget.id,
        widgetVarName: widget.varName,
        widgetType: widget.type,
        ...text,
      })),
    ),
  );
}

/** By translation key: the widgets that show it, each as often as it has texts with the key. */
export const collectTextKeyUsage: CollectUsage = usageCollector((widget) => {
  const overrides = Object.values(widget.componentOverrides ?? {});
  return [
    ...textsOf(widget).flatMap(({ boundKey }) => boundKey ?? []),
    ...overrides.flatMap(({ textKeys = {} }) => Object.values(textKeys)).filter((key) => key),
  ];
});

function textsOf(widget: WidgetNode) {
  const properties = Object.keys(textSetterTable[widget.type] ?? {}).map((field) => {
    const text = widget.properties[field];
    return {
      field,
      boundKey: widget.textKeys?.[field] || undefined,
      staticText: typeof text === 'string' ? text : '',
    };
  });
  const items = Object.keys(listTextSetterTable[widget.type] ?? {}).flatMap((field) =>
    listFieldTexts(widget, field).map((staticText, index) => ({
      field,
      index,
      boundKey: widget.listTextKeys?.[field]?.[index] || undefined,
      staticText,
    })),
  );
  return [...properties, ...items];
}

/** What an item of each list is called: the end of its text key. */
const listFieldLabelKeys = {
  dropdownOptions: 'option',
  rollerOptions: 'option',
  msgboxButtons: 'button',
  btnMatrixMap: 'button',
  listItems: 'listItem',
  tableCells: 'cell',
  spanItems: 'span',
  tabPages: 'tab',
  tabPageContents: 'tabContent',
  menuItems: 'menuItem',
} as const;

export type ListFieldLabelKey = (typeof listFieldLabelKeys)[keyof typeof listFieldLabelKeys];

export function listFieldLabelKey(field: string): ListFieldLabelKey | undefined {
  return ownValue<ListFieldLabelKey>(listFieldLabelKeys, field);
}
