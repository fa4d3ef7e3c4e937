import { propsOf } from '../../../../model/widgets/props-of.ts';
import { lettersOnArc } from '../../device/arc-text.ts';
import type { WidgetRule } from './rule.ts';

/** Whether the arc of a label is long enough for its text, or LVGL leaves out the last letters. */
export const arcLength: WidgetRule = ({ widget }, context) => {
  if (widget.type !== 'lv_arclabel') return undefined;
  const { text, overflow, radius, angle_size: angleSize } = propsOf(widget, 'lv_arclabel');
  // Who has it end in dots has seen it.
  if (overflow !== 'CLIP') return undefined;
  const shown = lettersOnArc(widget, context);
  const properties = { ...widget.properties, overflow: 'VISIBLE' };
  const all = lettersOnArc({ ...widget, properties }, context);
  if (shown.length === all.length) return undefined;

  const [first, last] = [all[0]?.rotation ?? 0, all.at(-1)?.rotation ?? 0];
  const neededAngle = Math.ceil(Math.abs(last - first)) + 2;
  const neededRadius = Math.ceil((radius * neededAngle) / Math.max(1, angleSize));
  const angleWay = neededAngle < 360 ? ` or angle_size to ${neededAngle}` : '';
  return {
    severity: 'warning',
    message: `${widget.varName}: only ${shown.length} of the ${all.length} letters of "${text}" have room on the arc.`,
    hint: `Set radius to about ${neededRadius}${angleWay}, shorten the text, or use a smaller typography.`,
  };
};
