/*
 * Lets the user pick one widget of a component, working with ids inside the select but handing the
 * caller the whole widget.
 */
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { Select } from '../../controls/select.tsx';

export interface InnerWidgetSelectProps {
  readonly widgets: readonly WidgetNode[];
  /** May be the id of a widget that is gone. */
  readonly widgetId: string;
  readonly onChange: (widget: WidgetNode) => void;
}

export function InnerWidgetSelect({ widgets, widgetId, onChange }: InnerWidgetSelectProps) {
  const chosen = widgets.find(({ id }) => id === widgetId);
  return (
    <Select
      value={widgetId}
      title={chosen && interfaceWidgetLabel(chosen)}
      options={widgets.map((widget) => ({
        value: widget.id,
        label: interfaceWidgetLabel(widget),
      }))}
      onChange={(id) => {
        // Select reports an id, which is turned back into a widget; an id without a match is
        // dropped.
        const widget = widgets.find((other) => other.id === id);
        if (widget) onChange(widget);
      }}
    />
  );
}

function interfaceWidgetLabel({ varName, type }: WidgetNode): string {
  // A widget `ok` of type `lv_button` reads `ok (button)`.
  return `${varName} (${type.replace('lv_', '')})`;
}
