import type { StylePart } from '../../../model/styles/style-parts.ts';
import { listItemsOrDefault } from '../../../model/widgets/list-items.ts';
import { tabPagesOf } from '../../../model/widgets/lv_tabview.ts';
import { meterContents } from '../../../model/widgets/meter-contents.ts';
import type { WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** Something with colours of its own, such as the keys that lie on a keyboard. */
export interface Layer {
  /** Whose styles it takes. Absent: it takes none. */
  readonly part?: StylePart;
  /** What LVGL's theme styles there, when that is an object of its own inside the widget. */
  readonly look?: Look;
  /** The theme's look in LVGL 9, where that has another one. */
  readonly look9?: Look;
}

type Look = readonly [type: string, part: string, usualState?: string];

/** A part of a widget that shows texts. */
export interface TextPart extends Layer {
  readonly part: StylePart;
  /** Which of the widget's texts it is, where its part doesn't tell. */
  readonly name?: string;
  /** What lies between it and the widget. */
  readonly on?: readonly Layer[];
  /** Absent: it always has a text. */
  readonly hasText?: (widget: WidgetNode) => boolean;
}

const main = { part: 'main' } as const satisfies TextPart;

const given = (property: string) => (widget: WidgetNode) =>
  Boolean(widget.properties[property] || widget.textKeys?.[property]);

const ownText: TextPart = { ...main, hasText: given('text') };

/** By widget type. */
export const textParts: Readonly<Record<string, readonly TextPart[]>> = {
  lv_label: [ownText],
  lv_btn: [ownText],
  lv_checkbox: [ownText],
  lv_arclabel: [ownText],
  lv_textarea: [main],
  lv_span: [main],
  lv_tabview: [
    { ...main, hasText: (widget) => tabPagesOf(widget).some(({ content }) => content?.trim()) },
  ],
  lv_roller: [main, { part: 'selected' }],
  lv_dropdown: [
    main,
    { part: 'list', look: ['lv_dropdown@list', 'main'] },
    // LVGL draws the selected option as a checked one.
    { part: 'selected', look: ['lv_dropdown@list', 'selected', 'checked'] },
  ],
  lv_spinbox: [main, { part: 'button', look: ['lv_btn', 'main'], hasText: given('show_buttons') }],
  lv_calendar: [
    { ...main, name: 'month' },
    { part: 'items', look: ['lv_calendar@btnmatrix', 'items'] },
  ],
  lv_btnmatrix: [{ part: 'items' }],
  lv_keyboard: [{ part: 'items' }],
  lv_table: [{ part: 'items' }],
  lv_meter: [
    {
      part: 'ticks',
      hasText: (widget) =>
        meterContents(widget).scales.some(({ majorEnabled }) => majorEnabled !== false),
    },
  ],
  lv_scale: [{ part: 'indicator', hasText: ({ properties }) => properties.label_show !== false }],
  lv_list: [
    {
      part: 'item_text',
      look: ['lv_list@text', 'main'],
      hasText: ({ listItems }) => listItemsOrDefault(listItems).some(({ type }) => type === 'text'),
    },
    { part: 'item_btn', look: ['lv_list@btn', 'main'] },
  ],
  lv_menu: [
    { part: 'title', hasText: given('title') },
    { part: 'items', on: [{ look: ['lv_obj', 'main'] }, { part: 'buttonBox' }] },
  ],
  lv_msgbox: [
    { part: 'title', on: [{ look: ['lv_msgbox@header', 'main'] }], hasText: given('title') },
    { part: 'text', hasText: given('text') },
    {
      part: 'button',
      look: ['lv_msgbox@btns', 'items'],
      look9: ['lv_btn', 'main'],
      hasText: ({ msgboxButtons = [] }) => msgboxButtons.length > 0,
    },
  ],
} satisfies Partial<Record<WidgetType, readonly TextPart[]>>;
