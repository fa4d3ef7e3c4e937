import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import type { WidgetSample } from '../widget-samples.ts';

/** What a setting changes in a widget, and how that is brought to sight. */
export interface Setting extends Partial<Omit<WidgetSample, 'widget'>> {
  readonly name: string;
  readonly changes: Partial<WidgetNode>;
}
