/*
 * Collects the values that the template of one widget is filled with. The shared ones, which are
 * its names, its parent and its place, are worked out here, and the builder that the table holds
 * for its type adds the rest. A widget whose type is unknown, or that isn't created for this
 * target, never reaches a builder and gets only the shared values and its type as text.
 */
import { isWidgetType, type WidgetType } from '../../../model/widgets/widget-catalogue.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { escapeCComment } from '../c/c-text.ts';
import type { TemplateContext } from '../templates/compile-template.ts';
import { isCreated } from './created-widgets.ts';
import { animatedImageContext } from './lv_animimg.ts';
import { arcContext } from './lv_arc.ts';
import { arcLabelContext } from './lv_arclabel.ts';
import { barContext } from './lv_bar.ts';
import { barcodeContext } from './lv_barcode.ts';
import { buttonContext } from './lv_btn.ts';
import { buttonMatrixContext } from './lv_btnmatrix.ts';
import { calendarContext } from './lv_calendar.ts';
import { canvasContext } from './lv_canvas.ts';
import { chartContext } from './lv_chart.ts';
import { checkboxContext } from './lv_checkbox.ts';
import { colorwheelContext } from './lv_colorwheel.ts';
import { dropdownContext } from './lv_dropdown.ts';
import { gifContext } from './lv_gif.ts';
import { imageContext } from './lv_img.ts';
import { imageButtonContext } from './lv_imgbtn.ts';
import { keyboardContext } from './lv_keyboard.ts';
import { labelContext } from './lv_label.ts';
import { ledContext } from './lv_led.ts';
import { lineContext } from './lv_line.ts';
import { listContext } from './lv_list.ts';
import { menuContext } from './lv_menu.ts';
import { meterContext } from './lv_meter.ts';
import { messageBoxContext } from './lv_msgbox.ts';
import { containerContext } from './lv_obj.ts';
import { qrCodeContext } from './lv_qrcode.ts';
import { rollerContext } from './lv_roller.ts';
import { scaleContext } from './lv_scale.ts';
import { sliderContext } from './lv_slider.ts';
import { spanContext } from './lv_span.ts';
import { spinboxContext } from './lv_spinbox.ts';
import { spinnerContext } from './lv_spinner.ts';
import { switchContext } from './lv_switch.ts';
import { tableContext } from './lv_table.ts';
import { tabviewContext } from './lv_tabview.ts';
import { textAreaContext } from './lv_textarea.ts';
import { tileviewContext } from './lv_tileview.ts';
import { windowContext } from './lv_win.ts';
import { toPixels } from './whole-numbers.ts';

/** What a widget type brings to its template beside the fields that all have. */
export type WidgetContextBuilder = (widget: WidgetNode, build: BuildContext) => TemplateContext;

/** All that the template of a widget can insert. */
export function buildWidgetContext(
  widget: WidgetNode,
  build: BuildContext,
  parent: string,
): TemplateContext {
  const { type, varName } = widget;
  // The C expression for the widget: a varName of note gives scr->note. The name is inserted as it
  // stands, so it has to be a C identifier by now.
  const target = `scr->${varName}`;
  // A project can hold anything here. A missing x becomes 0, 12.6 becomes 13, and what lies beyond
  // the maxPixels of the target is brought back to that limit.
  const [x, y, w, h] = [widget.x, widget.y, widget.w, widget.h].map((n) => toPixels(n, build));
  // A new object for each call, which is why the builder's fields may be written into it below.
  // They are copied second, so a builder that returns a field of the same name, such as h,
  // replaces the shared one.
  const place = { varName, target, parent, x, y, w, h };
  // This LVGL may lack the type, and then has nothing to insert the rest into.
  if (!isWidgetType(type) || !isCreated(widget, build)) {
    return { ...place, type: escapeCComment(type) };
  }
  // Ten times as fast as two spreads.
  return Object.assign(place, widgetContexts[type](widget, build));
}

/**
 * The key type makes the compiler refuse a widget type without a builder. A lookup needs
 * isWidgetType first: for an unknown type it would give undefined, and the call would throw. The
 * table may stand below the function that uses it because it is read only when that function is
 * called.
 */
const widgetContexts: Readonly<Record<WidgetType, WidgetContextBuilder>> = {
  lv_animimg: animatedImageContext,
  lv_arc: arcContext,
  lv_arclabel: arcLabelContext,
  lv_bar: barContext,
  lv_barcode: barcodeContext,
  lv_btn: buttonContext,
  lv_btnmatrix: buttonMatrixContext,
  lv_calendar: calendarContext,
  lv_canvas: canvasContext,
  lv_chart: chartContext,
  lv_checkbox: checkboxContext,
  lv_colorwheel: colorwheelContext,
  lv_dropdown: dropdownContext,
  lv_gif: gifContext,
  lv_img: imageContext,
  lv_imgbtn: imageButtonContext,
  lv_keyboard: keyboardContext,
  lv_label: labelContext,
  lv_led: ledContext,
  lv_line: lineContext,
  lv_list: listContext,
  lv_menu: menuContext,
  lv_meter: meterContext,
  lv_msgbox: messageBoxContext,
  lv_obj: containerContext,
  lv_qrcode: qrCodeContext,
  lv_roller: rollerContext,
  lv_scale: scaleContext,
  lv_slider: sliderContext,
  lv_span: spanContext,
  lv_spinbox: spinboxContext,
  lv_spinner: spinnerContext,
  lv_switch: switchContext,
  lv_table: tableContext,
  lv_tabview: tabviewContext,
  lv_textarea: textAreaContext,
  lv_tileview: tileviewContext,
  lv_win: windowContext,
};
