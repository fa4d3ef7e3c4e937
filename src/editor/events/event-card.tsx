import { ChevronRight, Lock, Trash2 } from 'lucide-react';
import type { ComponentTrigger } from '../../model/components/component-def.ts';
import type { ActionTargets } from '../../model/events/action-conversion.ts';
import type { EventBinding } from '../../model/events/event-binding.ts';
import { moveEvent, rebindEvent } from '../../model/events/event-edits.ts';
import { boundKeyboardId } from '../../model/events/keyboard-binding.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { MoveButtons } from '../controls/move-buttons.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { ActionLane } from './action-lane.tsx';
import { EventTypePicker, triggerKeyPrefix } from './event-type-picker.tsx';

export interface EventCardProps {
  readonly event: EventBinding;
  readonly owner: WidgetNode;
  /** The events of the owner that are shown, this one among them. */
  readonly shown: readonly EventBinding[];
  readonly triggers?: readonly ComponentTrigger[];
  readonly targets: ActionTargets;
}

/** When something happens, and what is done then. */
export function EventCard({ event, owner, shown, triggers = [], targets }: EventCardProps) {
  const t = useTexts();
  const isGenerated = boundKeyboardId(event) !== undefined;
  const usedCodes = new Set(
    shown.filter((other) => boundKeyboardId(other) === undefined).map(pickerValue),
  );
  const bind = (value: string) => {
    const trigger = triggers.find(({ id }) => `${triggerKeyPrefix}${id}` === value);
    if (value.startsWith(triggerKeyPrefix) && !trigger) return;
    design.editEvents(owner.id, (events) =>
      events.map((other) =>
        other.id === event.id ? rebindEvent(other, owner, trigger ?? { code: value }) : other,
      ),
    );
  };
  const move = (step: -1 | 1) =>
    design.editEvents(owner.id, (events) => moveEvent(events, shown, event.id, step));
  return (
    <section className="event-card">
      <div className="event-cell">
        <EventTypePicker
          value={pickerValue(event)}
          usedCodes={usedCodes}
          widget={owner}
          triggerOptions={triggers}
          disabled={isGenerated}
          onSelect={bind}
        />
        {isGenerated ? (
          <Lock size={14} className="muted" aria-hidden />
        ) : (
          <>
            <MoveButtons
              canMoveUp={event.id !== shown[0]?.id}
              canMoveDown={event.id !== shown.at(-1)?.id}
              onMoveUp={() => move(-1)}
              onMoveDown={() => move(1)}
            />
            <IconButton
              label={t('common.delete')}
              className="small"
              onClick={() =>
                design.editEvents(owner.id, (events) => events.filter(({ id }) => id !== event.id))
              }
            >
              <Trash2 size={14} />
            </IconButton>
          </>
        )}
      </div>
      <span className="event-connector">{event.code && <ChevronRight size={14} />}</span>
      {event.code && <ActionLane owner={owner} event={event} targets={targets} />}
    </section>
  );
}

function pickerValue({ code, triggerId }: EventBinding): string {
  return triggerId ? `${triggerKeyPrefix}${triggerId}` : code;
}
