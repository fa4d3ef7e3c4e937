/*
 * Decides which component draws one value of the widget catalogue. The lookup goes by widget type
 * and property key, joined with a dot; without an entry, a TEXT value gets the text row and the
 * rest the plain row. The chosen component gets the props unchanged.
 */
import type { ComponentType } from 'react';
import type { CatalogueDef } from '../../../model/widgets/widget-catalogue.ts';
import { DropdownSymbolRow } from '../widgets/lv_dropdown.tsx';
import { ImageAngleRow, ImageZoomRow } from '../widgets/lv_img.tsx';
import { PinyinModeRow } from '../widgets/lv_keyboard.tsx';
import { ScaleRangeRow, ScaleTicksRows } from '../widgets/lv_scale.tsx';
import { FillModeRow } from './fill-mode-row.tsx';
import { PropRow, type PropRowProps } from './prop-row.tsx';
import { TextPropRow } from './text-prop-row.tsx';

/** The row or rows of one value of the catalogue. */
export function CatalogueRow(props: PropRowProps) {
  const { widget, def } = props;
  const Row =
    specialRows[`${widget.type}.${def.key}`] ?? (def.type === 'TEXT' ? TextPropRow : PropRow);
  return <Row {...props} />;
}

/**
 * `satisfies` refuses a key that the catalogue lacks, while the wider declared type lets the
 * lookup try any string.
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
 * Goes type by type, so that a key is only paired with a type that has it.
 */
type PropPath = {
  [Def in CatalogueDef as Def['type']]: `${Def['type']}.${Def['props'][number]['key']}`;
}[CatalogueDef['type']];
