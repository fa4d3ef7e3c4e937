/*
 * Lists the users of a resource in collapsible groups, one for each screen, and leads to a widget
 * on a click. `UsageList` turns the flat entries into groups and hands `jumpToUsage` down to them,
 * which changes the design store: first the screen, then the selection.
 */
import { Monitor } from 'lucide-react';
import type { ReactNode } from 'react';
import { groupBy } from '../../base/lists.ts';
import type { ResourceUsageEntry } from '../../model/resources/resource-usage-entry.ts';
import { design } from '../state/design-store.ts';
import { CollapsibleSection } from './collapsible-section.tsx';
import './list-editor.css';

export interface UsageListProps {
  readonly entries: readonly ResourceUsageEntry[];
  /** Stands before each widget. */
  readonly icon?: ReactNode;
}

/** Who uses something, screen by screen. A click leads there. */
export function UsageList({ entries, icon }: UsageListProps) {
  // Grouped by ID and not by name, so two screens that share a name stay apart. No entries give no
  // groups, and nothing is drawn.
  const screens = [...groupBy(entries, ({ screenId }) => screenId)];
  // A group comes from at least one entry, so the first can give the screen name for all of them.
  return screens.map(([screenId, widgets]) => (
    <UsageScreenGroup
      key={screenId}
      screenName={widgets[0].screenName}
      widgets={widgets}
      icon={icon}
      onSelect={jumpToUsage}
    />
  ));
}

interface UsageScreenGroupProps {
  readonly screenName: string;
  readonly widgets: readonly ResourceUsageEntry[];
  readonly icon: ReactNode;
  readonly onSelect: (entry: ResourceUsageEntry) => void;
}

function UsageScreenGroup({ screenName, widgets, icon, onSelect }: UsageScreenGroupProps) {
  return (
    <CollapsibleSection icon={<Monitor size={14} />} title={screenName} count={widgets.length}>
      <ul className="list">
        {widgets.map((widget, index) => (
          <li key={index}>
            <button type="button" className="btn ghost" onClick={() => onSelect(widget)}>
              {icon}
              <span className="cut">{widget.varName}</span>
            </button>
          </li>
        ))}
      </ul>
    </CollapsibleSection>
  );
}

/** Shows the widget where it stands, in its screen or component. */
export function jumpToUsage({
  screenId,
  widgetId,
}: Pick<ResourceUsageEntry, 'screenId' | 'widgetId'>): void {
  design.switchScreen(screenId);
  // Comes after the switch, so that the widget is selected in the screen where it stands. An entry
  // without a widget ID leads to the screen alone.
  if (widgetId) design.selectWidget(widgetId);
}
