import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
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
  const rows = plainProps(def).filter((prop) => isPropVisible(widget, prop, def.props));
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
  const shownElsewhere = (sectionKeys as Partial<Record<string, readonly string[] | 'all'>>)[type];
  if (shownElsewhere === 'all') return [];
  return props.filter(({ key }) => key !== 'scrollbar_mode' && !shownElsewhere?.includes(key));
}

/** What the sections of a type show. */
const sectionKeys: Partial<Record<WidgetType, readonly string[] | 'all'>> = {
  lv_arc: 'all',
  lv_bar: 'all',
  lv_chart: ['div_line_count_h', 'div_line_count_v', 'zoom_x', 'zoom_y'],
  lv_dropdown: ['selected_highlight'],
  lv_img: ['pivot_x', 'pivot_y'],
  lv_keyboard: ['target_textarea'],
  lv_line: ['points'],
  lv_scale: ['max'],
  lv_slider: 'all',
  lv_spinbox: 'all',
};
