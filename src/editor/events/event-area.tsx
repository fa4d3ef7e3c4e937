import { Plus } from 'lucide-react';
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { findComponentById } from '../../model/components/component-def.ts';
import { newEvent, shownEvents } from '../../model/events/event-edits.ts';
import { parseScreenOwnerId } from '../../model/events/event-owner.ts';
import {
  type EventSubItem,
  eventSubItems,
  hasEventSubItems,
} from '../../model/events/event-sub-items.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { type Lookup, useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { EventCard } from './event-card.tsx';
import { UiIdNotice } from './ui-id-notice.tsx';
import { useActionTargets } from './use-event-owner.ts';

/** The events of one widget or screen, each with its actions beside it. */
export function EventArea({ owner }: { readonly owner: WidgetNode }) {
  const t = useTexts();
  const targets = useActionTargets();
  const triggers = useDesign(
    ({ kzProject }) => findComponentById(kzProject?.components, owner.componentId)?.triggers,
  );
  const hasSubItems = hasEventSubItems(owner);
  const subItems = eventSubItems(owner);
  const [chosen, setChosen] = useState(() => firstIndexWithEvents(owner));
  const subItem =
    chosen === undefined
      ? undefined
      : (subItems.find(({ index }) => index === chosen) ?? subItems.at(-1));

  const events = shownEvents(owner, subItem?.index);
  const cards = useRef<HTMLDivElement>(null);
  const addEvent = () => {
    flushSync(() => design.editEvents(owner.id, (all) => [...all, newEvent(subItem?.index)]));
    // The panel is low, and the new one comes last. It still has to be told what it waits for.
    const card = cards.current?.lastElementChild;
    card?.scrollIntoView({ block: 'nearest' });
    card?.querySelector('button')?.focus({ preventScroll: true });
  };
  const addButton = (className = '') => (
    <button type="button" className={`btn ${className}`} onClick={addEvent}>
      <Plus size={14} />
      {t('event.add')}
    </button>
  );
  return (
    <div className="event-area">
      <UiIdNotice owner={owner} />
      <div className="event-lane-header">
        {addButton('small')}
        <span>{t('event.swimlaneEvent')}</span>
        <span>{t('event.swimlaneAction')}</span>
      </div>
      <div className="event-body">
        {hasSubItems && (
          <SubItemList
            type={owner.type}
            items={subItems}
            chosen={subItem?.index}
            onChoose={setChosen}
          />
        )}
        {events.length === 0 ? (
          <div className="event-empty">
            <OwnerLabel owner={owner} subItem={subItem} />
            <p>{t('event.empty')}</p>
            {addButton()}
          </div>
        ) : (
          <>
            <OwnerLabel owner={owner} subItem={subItem} />
            <div ref={cards} className="event-cards">
              {events.map((event) => (
                <EventCard
                  key={event.id}
                  event={event}
                  owner={owner}
                  shown={events}
                  triggers={triggers}
                  targets={targets}
                />
              ))}
            </div>
          </>
        )}
      </div>
    </div>
  );
}

/**
 * The first button that has events. Undefined stands for the whole widget, which is also where new
 * ones start.
 */
function firstIndexWithEvents({ events = [] }: WidgetNode): number | undefined {
  const indices = events.map(({ buttonIndex }) => buttonIndex);
  return indices.includes(undefined) ? undefined : indices.toSorted((a = 0, b = 0) => a - b)[0];
}

interface SubItemListProps {
  readonly type: string;
  readonly items: readonly EventSubItem[];
  readonly chosen?: number;
  readonly onChoose: (index: number | undefined) => void;
}

/** The buttons, options or states of a widget, which can have events of their own. */
function SubItemList({ type, items, chosen, onChoose }: SubItemListProps) {
  const t = useTexts();
  return (
    <div className="event-sub-items">
      <div className="event-caption">{t(`event.subItems.${type}`, { defaultValue: type })}</div>
      {[undefined, ...items].map((item) => (
        <button
          key={item?.index ?? 'all'}
          type="button"
          className="btn ghost"
          aria-current={item?.index === chosen}
          onClick={() => onChoose(item?.index)}
        >
          <span className="cut">{item ? subItemLabel(item, t) : t('event.subItems.all')}</span>
        </button>
      ))}
      {items.length === 0 && <p className="event-note">{t('event.subItems.empty')}</p>}
    </div>
  );
}

interface OwnerLabelProps {
  readonly owner: WidgetNode;
  readonly subItem?: EventSubItem;
}

function OwnerLabel({ owner: { id, type, varName }, subItem }: OwnerLabelProps) {
  const t = useTexts();
  const kind = parseScreenOwnerId(id) === undefined ? type : t('event.screenLabel');
  return (
    <div className="event-owner" title={`${varName} (${kind})`}>
      <strong className="cut">{subItem ? subItemLabel(subItem, t) : varName}</strong>
      <span className="cut muted">{subItem ? varName : kind}</span>
    </div>
  );
}

function subItemLabel({ index, label, labelKey }: EventSubItem, t: Lookup): string {
  if (labelKey) return t(labelKey);
  return label || t('event.subItems.fallback', { index: index + 1 });
}
