/*
 * Lists the triggers of a component, each tying a name to an inner widget and one of the events
 * that widget can send. Adding, renaming and changing a trigger all build a new list and store it
 * through `write`; removal goes to the caller, which may have to ask first. The events on offer
 * depend on the LVGL version and on the widget, so choosing another widget may change the event
 * along with it.
 */
import { Zap } from 'lucide-react';
import { newId } from '../../../base/ids.ts';
import type { ComponentDef, ComponentTrigger } from '../../../model/components/component-def.ts';
import {
  sanitizeTriggerName,
  uniqueInterfaceName,
} from '../../../model/components/component-names.ts';
import { defaultTriggerEvent, triggerEventChoices } from '../../../model/events/trigger-events.ts';
import { profileEventTypes } from '../../../model/lvgl/profiles.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import { Select } from '../../controls/select.tsx';
import { type TextKey, useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useDesign } from '../../state/use-design.ts';
import { InnerWidgetSelect } from './inner-widget-select.tsx';
import { InterfaceEntryRow, InterfaceSection } from './interface-section.tsx';

export interface TriggersSectionProps {
  readonly component: ComponentDef;
  readonly onRemove: (trigger: ComponentTrigger) => void;
}

export function TriggersSection({ component, onRemove }: TriggersSectionProps) {
  const t = useTexts();
  const eventTypes = profileEventTypes(useDesign((state) => state.kzProject?.lvglVersion));
  const { triggers = [] } = component;
  const widgets = [...walkWidgets(component.widgets)];
  // Used for adding, for the options of a row and for changing the widget, so the three agree on
  // which events a widget has.
  const choicesOf = (widget: WidgetNode) => triggerEventChoices(eventTypes, widget);
  const write = (list: readonly ComponentTrigger[]) =>
    design.updateComponent(component.id, { triggers: list });
  const add = () => {
    // Takes the first widget that has a default event and stops there. If none has one, the click
    // adds nothing.
    for (const widget of widgets) {
      const code = defaultTriggerEvent(choicesOf(widget), widget);
      if (!code) continue;
      // The base name is made unique against the names already taken, so adding twice in a row
      // doesn't give the same name twice.
      const name = uniqueInterfaceName(
        triggers.map((trigger) => trigger.name),
        'trigger',
      );
      return write([...triggers, { id: newId(), name, widgetId: widget.id, code }]);
    }
  };
  return (
    <InterfaceSection
      tone="accent"
      icon={<Zap size={12} />}
      title={t('component.interface.triggers')}
      hint={t('component.interface.triggersHint')}
      count={triggers.length}
      addLabel={t('component.interface.addTrigger')}
      disabled={widgets.length === 0}
      onAdd={add}
      empty={t(`component.interface.${widgets.length === 0 ? 'noWidgets' : 'noTriggers'}`)}
    >
      {triggers.map((trigger, index) => {
        // `with` copies the array and replaces one place, so the stored list isn't mutated and the
        // order is kept. Fields not in the patch, the id among them, stay as they are.
        const change = (patch: Partial<ComponentTrigger>) =>
          write(triggers.with(index, { ...trigger, ...patch }));
        // Undefined if the trigger's widget is gone. The event select then has no options, but the
        // row stays, so another widget can be chosen or the trigger deleted.
        const source = widgets.find(({ id }) => id === trigger.widgetId);
        return (
          <InterfaceEntryRow
            key={trigger.id}
            name={trigger.name}
            otherNames={triggers.filter((other) => other !== trigger).map(({ name }) => name)}
            toName={sanitizeTriggerName}
            onRename={(name) => change({ name })}
            onRemove={() => onRemove(trigger)}
            source={
              <InnerWidgetSelect
                widgets={widgets}
                widgetId={trigger.widgetId}
                onChange={(widget) => change({ widgetId: widget.id, code: fittingCode(widget) })}
              />
            }
            detail={
              <Select
                value={trigger.code}
                options={(source ? choicesOf(source) : []).map(({ code, labelKey }) => ({
                  value: code,
                  label: t(labelKey as TextKey),
                }))}
                onChange={(code) => change({ code })}
              />
            }
          />
        );

        /** The present event, as long as the widget sends it. */
        function fittingCode(widget: WidgetNode): string {
          // Standing after the return is fine, as function declarations are hoisted. If a trigger
          // on `clicked` moves to a widget that also offers `clicked`, it keeps it; otherwise it
          // gets that widget's default event.
          const choices = choicesOf(widget);
          const isKept = choices.some(({ code }) => code === trigger.code);
          // With no default either, the old code stays, so a trigger is never stored without one.
          return isKept ? trigger.code : (defaultTriggerEvent(choices, widget) ?? trigger.code);
        }
      })}
    </InterfaceSection>
  );
}
