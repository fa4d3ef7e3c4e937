import type { CatalogueDef } from '../../../model/widgets/widget-catalogue.ts';
import type { PropDef, WidgetDef } from '../../../model/widgets/widget-def.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { CatalogueRow } from './catalogue-row.tsx';
import { isPropVisible } from './prop-values.ts';

export interface PropertyRowsProps {
  readonly widget: WidgetNode;
  readonly def: WidgetDef;
}

/** The values of a type that need no section of their own, in the order of the catalogue. */
export function PropertyRows({ widget, def }: PropertyRowsProps) {
  const t = useTexts();
  const rows = plainProps(def).filter((prop) => isPropVisible(widget, prop));
  if (rows.length === 0) return null;
  return (
    <Section caption={t('properties.widgetProps')}>
      {rows.map((prop) => (
        <CatalogueRow key={prop.key} widget={widget} def={prop} />
      ))}
    </Section>
  );
}

function plainProps({ type, props }: WidgetDef): readonly PropDef[] {
  const shownElsewhere = (sectionKeys as Partial<Record<string, readonly string[]>>)[type];
  return props.filter(({ key }) => key !== 'scrollbar_mode' && !shownElsewhere?.includes(key));
}

/** What the sections of a type show. */
const sectionKeys: {
  readonly [Def in CatalogueDef as Def['type']]?: readonly Def['props'][number]['key'][];
} = {
  lv_arc: ['min', 'max', 'value', 'start_angle', 'end_angle', 'rotation', 'mode', 'change_rate'],
  lv_bar: ['min', 'max', 'value', 'mode', 'start_value', 'anim_enable', 'anim_time'],
  lv_chart: ['div_line_count_h', 'div_line_count_v', 'zoom_x', 'zoom_y'],
  lv_dropdown: ['selected_highlight'],
  lv_img: ['pivot_x', 'pivot_y'],
  lv_keyboard: ['target_textarea'],
  lv_line: ['points'],
  lv_scale: ['max'],
  lv_slider: ['min', 'max', 'value', 'mode', 'left_value'],
  lv_spinbox: [
    'min',
    'max',
    'value',
    'step',
    'digit_count',
    'separator_position',
    'rollover',
    'show_buttons',
  ],
};
