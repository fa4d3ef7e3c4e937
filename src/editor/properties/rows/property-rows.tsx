/*
 * Lists the catalogue values of a widget that no other section shows. `plainProps` takes out those
 * that have a place elsewhere, `isPropVisible` drops the ones that the widget's other values rule
 * out, and `CatalogueRow` finds a component for each that remains. The rows write to the design
 * store themselves, so no change handler passes through here.
 */
import type { ComponentType } from 'react';
import type { CatalogueDef } from '../../../model/widgets/widget-catalogue.ts';
import type { PropDef, WidgetDef } from '../../../model/widgets/widget-def.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import { ImageFillButtons } from '../../controls/images/image-fill-buttons.tsx';
import { PropertyRow } from '../../controls/property-row.tsx';
import { Section } from '../../controls/section.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { DropdownSymbolRow } from '../widgets/lv_dropdown.tsx';
import { ImageAngleRow, ImageZoomRow } from '../widgets/lv_img.tsx';
import { PinyinModeRow } from '../widgets/lv_keyboard.tsx';
import { ScaleRangeRow, ScaleTicksRows } from '../widgets/lv_scale.tsx';
import { PropRow, type PropRowProps } from './prop-row.tsx';
import { isPropVisible, propValue } from './prop-values.ts';
import { TextPropRow } from './text-prop-row.tsx';

export interface PropertyRowsProps {
  readonly widget: WidgetNode;
  readonly def: WidgetDef;
}

/** The values of a type that need no section of their own, in the order of the catalogue. */
export function PropertyRows({ widget, def }: PropertyRowsProps) {
  const t = useTexts();
  // Judged anew on each render, so changing one value can bring in or remove the row of another.
  const rows = plainProps(def).filter((prop) => isPropVisible(widget, prop));
  // Without this, a caption would stand above nothing.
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
  // The cast lets any type be looked up. One without an entry gives undefined, and then only the
  // scroll bar mode is left out.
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

/** The row or rows of one value of the catalogue. */
function CatalogueRow(props: PropRowProps) {
  // `lv_img` with `angle` gives the path `lv_img.angle`, which has an entry. The table is asked
  // first, so an entry also wins over the rule for TEXT.
  const { widget, def } = props;
  const Row =
    specialRows[`${widget.type}.${def.key}`] ?? (def.type === 'TEXT' ? TextPropRow : PropRow);
  return <Row {...props} />;
}

/**
 * The key decides where a component stands: `ScaleRangeRow` takes the place of `min`, while `max`
 * gets no row from here because `sectionKeys` holds it back.
 */
const specialRows: Partial<Record<string, ComponentType<PropRowProps>>> = {
  'lv_dropdown.symbol': DropdownSymbolRow,
  'lv_img.angle': ImageAngleRow,
  'lv_img.fill_mode': FillModeRow,
  'lv_img.zoom': ImageZoomRow,
  'lv_imgbtn.fill_mode': FillModeRow,
  'lv_keyboard.ime_pinyin_mode': PinyinModeRow,
  'lv_scale.min': ScaleRangeRow,
  'lv_scale.total_tick_count': ScaleTicksRows,
} satisfies Partial<Record<PropPath, ComponentType<PropRowProps>>>;

/**
 * Joins each type with its own keys only, so that an entry for a key of another type doesn't
 * compile.
 */
type PropPath = {
  [Def in CatalogueDef as Def['type']]: `${Def['type']}.${Def['props'][number]['key']}`;
}[CatalogueDef['type']];

/**
 * Serves more than one widget type, so the property must come from `def`, not from a fixed key.
 */
function FillModeRow({ widget, def }: PropRowProps) {
  const t = useTexts();
  return (
    <PropertyRow label={t('properties.imageFillMode.label')}>
      <ImageFillButtons
        value={propValue(widget, def.key)}
        onChange={(mode) => design.setWidgetProperty(widget.id, def.key, mode)}
      />
    </PropertyRow>
  );
}
