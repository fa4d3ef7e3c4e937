import type { ComponentType } from 'react';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';

/** A section is drawn anew for every widget, so what it keeps belongs to this one. */
export interface WidgetSectionProps {
  readonly widget: WidgetNode;
}

/** Shows what widgets of one type have and writes the changes into the design itself. */
export type WidgetSection = ComponentType<WidgetSectionProps>;
