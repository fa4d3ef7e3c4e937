import { useRef, useState } from 'react';
import { clampValue } from '../../base/clamp-value.ts';
import { EmptyState } from '../controls/empty-state.tsx';
import { ResizablePane } from '../controls/resizable-pane.tsx';
import { useTexts } from '../i18n/texts.ts';
import { ControlledActionDialog } from './controlled-action-dialog.tsx';
import { EventArea } from './event-area.tsx';
import { EventWidgetList } from './event-widget-list.tsx';
import { StoredActionDialog } from './stored-action-dialog.tsx';
import { useEventOwner } from './use-event-owner.ts';
import './events.css';

const leastListWidth = 120;
const leastAreaWidth = 240;

/** What the selected widget, or else the screen, does when something happens to it. */
export function EventPanel() {
  const t = useTexts();
  const panel = useRef<HTMLDivElement>(null);
  const [listWidth, setListWidth] = useState(192);
  const owner = useEventOwner();
  const resize = (width: number) => {
    const most = (panel.current?.clientWidth ?? 0) - leastAreaWidth;
    setListWidth(clampValue(width, leastListWidth, Math.max(leastListWidth, most)));
  };
  return (
    <div ref={panel} className="events">
      <ResizablePane sash="right" size={listWidth} onResize={resize}>
        <EventWidgetList />
      </ResizablePane>
      {owner ? (
        <EventArea key={owner.id} owner={owner} />
      ) : (
        <EmptyState text={t('event.noSelection')} />
      )}
      <ControlledActionDialog />
      <StoredActionDialog />
    </div>
  );
}
