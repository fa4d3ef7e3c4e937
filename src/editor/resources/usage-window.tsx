import { ChevronDown, ChevronRight, Monitor } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { groupBy } from '../../base/lists.ts';
import type { ResourceUsageEntry } from '../../model/resources/resource-usage-entry.ts';
import { DialogWindow } from '../controls/dialog-window.tsx';
import { design } from '../state/design-store.ts';

export interface UsageWindowProps {
  readonly title: string;
  /** Stands before each widget. */
  readonly icon: ReactNode;
  readonly entries: readonly ResourceUsageEntry[];
  readonly onClose: () => void;
}

/** Who uses an image, a font or a typography. A click leads there. */
export function UsageWindow({ title, icon, entries, onClose }: UsageWindowProps) {
  const screens = [...groupBy(entries, ({ screenId }) => screenId)];
  return (
    <DialogWindow
      open
      onClose={onClose}
      title={title}
      initialWidth={440}
      initialHeight={420}
      minWidth={360}
      minHeight={260}
    >
      {screens.map(([screenId, widgets]) => (
        <UsageScreenGroup
          key={screenId}
          screenName={widgets[0].screenName}
          widgets={widgets}
          icon={icon}
          onSelect={jumpToUsage}
        />
      ))}
    </DialogWindow>
  );
}

interface UsageScreenGroupProps {
  readonly screenName: string;
  readonly widgets: readonly ResourceUsageEntry[];
  readonly icon: ReactNode;
  readonly onSelect: (entry: ResourceUsageEntry) => void;
}

function UsageScreenGroup({ screenName, widgets, icon, onSelect }: UsageScreenGroupProps) {
  const [isOpen, setIsOpen] = useState(true);
  const Chevron = isOpen ? ChevronDown : ChevronRight;
  return (
    <div className="usage-group">
      <button
        type="button"
        className="btn ghost"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        <Chevron size={14} />
        <Monitor size={14} />
        <span className="cut">{screenName}</span>
        <small className="muted">{widgets.length}</small>
      </button>
      {isOpen &&
        widgets.map((entry) => (
          <button
            key={entry.widgetId}
            type="button"
            className="btn ghost usage-entry"
            onClick={() => onSelect(entry)}
          >
            {icon}
            <span className="cut">{entry.varName}</span>
          </button>
        ))}
    </div>
  );
}

/** Shows the widget where it stands, in its screen or component. */
export function jumpToUsage({ screenId, widgetId }: ResourceUsageEntry): void {
  design.switchScreen(screenId);
  if (widgetId) design.selectWidget(widgetId);
}
