import { Check, ChevronDown } from 'lucide-react';
import { useState } from 'react';
import { isFound } from '../../base/search.ts';
import type { ComponentTrigger } from '../../model/components/component-def.ts';
import { eventAvailability } from '../../model/events/event-availability.ts';
import { offeredEventTypes } from '../../model/events/trigger-events.ts';
import type { EventTypeDef } from '../../model/lvgl/event-types.ts';
import { profileEventTypes } from '../../model/lvgl/profiles.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { Popover, PopoverPanel, PopoverToggle } from '../controls/popover.tsx';
import { SearchField } from '../controls/search-field.tsx';
import { type Lookup, type TextKey, useTexts, useUiLanguage } from '../i18n/texts.ts';
import { useDesign } from '../state/use-design.ts';

/** Begins the value that stands for a trigger of a component. */
export const triggerKeyPrefix = 'trigger:';

export interface EventTypePickerProps {
  /** An event code, the value of a trigger, or empty. */
  readonly value: string;
  /** The values of all events of the list. Each can be there once. */
  readonly usedCodes: ReadonlySet<string>;
  readonly widget: Pick<WidgetNode, 'type' | 'flags'>;
  readonly triggerOptions: readonly Pick<ComponentTrigger, 'id' | 'name'>[];
  readonly disabled?: boolean;
  readonly onSelect: (value: string) => void;
}

/** Says when an event happens. */
export function EventTypePicker({ disabled, ...props }: EventTypePickerProps) {
  const t = useTexts();
  const isEnglish = useUiLanguage().startsWith('en');
  const [isOpen, setIsOpen] = useState(false);
  const eventTypes = useEventTypes();
  const { value, triggerOptions } = props;
  const label = value.startsWith(triggerKeyPrefix)
    ? (triggerOptions.find(({ id }) => `${triggerKeyPrefix}${id}` === value)?.name ??
      t('event.componentTrigger.missing'))
    : labelOf(
        eventTypes.find(({ code }) => code === value),
        t,
      ) || value;
  const select = (chosen: string) => {
    props.onSelect(chosen);
    setIsOpen(false);
  };
  return (
    <Popover open={isOpen} onOpenChange={setIsOpen}>
      <PopoverToggle>
        <button type="button" className="field select" disabled={disabled} title={label}>
          <span className={label ? 'cut' : 'cut muted'}>
            {label || t('event.selectPlaceholder')}
          </span>
          <ChevronDown size={14} />
        </button>
      </PopoverToggle>
      <PopoverPanel
        label={t('event.selectPlaceholder')}
        className="event-types"
        align="start"
        style={{ width: isEnglish ? 500 : 600 }}
      >
        <EventTypeGrid {...props} eventTypes={eventTypes} onSelect={select} />
      </PopoverPanel>
    </Popover>
  );
}

interface EventTypeGridProps extends Omit<EventTypePickerProps, 'disabled'> {
  readonly eventTypes: readonly EventTypeDef[];
}

function EventTypeGrid({
  value,
  usedCodes,
  widget,
  triggerOptions,
  eventTypes,
  onSelect,
}: EventTypeGridProps) {
  const t = useTexts();
  const [search, setSearch] = useState('');
  const [hovered, setHovered] = useState<EventTypeDef>();
  const found = offeredEventTypes(eventTypes).filter((type) =>
    isFound(search, [labelOf(type, t), type.code]),
  );
  const isUsed = (key: string) => key !== value && usedCodes.has(key);
  const choice = (key: string, label: string, reason: string | undefined, title: string) => (
    <button
      key={key}
      type="button"
      className="btn ghost"
      aria-pressed={key === value}
      disabled={reason !== undefined}
      title={reason ?? title}
      onClick={() => onSelect(key)}
    >
      <span className="cut">{label}</span>
      {key === value && <Check size={14} />}
    </button>
  );
  return (
    <>
      <SearchField label={t('event.searchPlaceholder')} value={search} onChange={setSearch} />
      <div className="event-types-list">
        {triggerOptions.length > 0 && (
          <>
            <div className="event-caption">{t('event.componentTrigger.title')}</div>
            <div className="event-types-grid">
              {triggerOptions.map(({ id, name }) => {
                const key = `${triggerKeyPrefix}${id}`;
                return choice(key, name, isUsed(key) ? t('event.alreadyUsed') : undefined, name);
              })}
            </div>
          </>
        )}
        {found.length === 0 && <p className="event-note">{t('event.noResults')}</p>}
        <div className="event-types-grid">
          {found.map((type) => {
            const { code } = type;
            const obstacle =
              code === value ? undefined : eventAvailability(code, widget.type, widget.flags);
            const reason = isUsed(code)
              ? t('event.alreadyUsed')
              : obstacle && t(`event.unavailable.${obstacle}`, { type: widget.type });
            const label = labelOf(type, t);
            return (
              <span
                key={code}
                onPointerEnter={() => setHovered(type)}
                onPointerLeave={() => setHovered((last) => (last === type ? undefined : last))}
              >
                {choice(code, label, reason, descriptionOf(type, t) || label)}
              </span>
            );
          })}
        </div>
      </div>
      <p className="event-types-hint">
        {hovered ? descriptionOf(hovered, t) : t('event.hoverHint')}
      </p>
    </>
  );
}

/** The event types of the project's LVGL. */
function useEventTypes(): readonly EventTypeDef[] {
  return profileEventTypes(useDesign(({ kzProject }) => kzProject?.lvglVersion));
}

function labelOf(type: EventTypeDef | undefined, t: Lookup): string {
  return type ? t(type.labelKey as TextKey) : '';
}

function descriptionOf({ labelKey }: EventTypeDef, t: Lookup): string {
  return t(labelKey.replace('event.types.', 'event.descriptions.'), { defaultValue: '' });
}
