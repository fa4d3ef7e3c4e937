import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { WidgetSection } from './widget-section.ts';
import { ArcSection } from './widgets/lv_arc.tsx';
import { BarSection } from './widgets/lv_bar.tsx';
import { CanvasFillSection } from './widgets/lv_canvas.tsx';
import { ChartSection } from './widgets/lv_chart.tsx';
import { ImagePivotRow } from './widgets/lv_img.tsx';
import { MsgboxRows } from './widgets/lv_msgbox.tsx';
import { SliderSection } from './widgets/lv_slider.tsx';
import { SpinboxSection } from './widgets/lv_spinbox.tsx';
import { TabviewSection } from './widgets/lv_tabview.tsx';
import { WindowContentSection } from './widgets/lv_win.tsx';

/** What follows the plain property rows of each type, from top to bottom. */
export const widgetSections: Readonly<Record<WidgetType, readonly WidgetSection[]>> = {
  lv_animimg: [],
  lv_arc: [ArcSection],
  lv_arclabel: [],
  lv_bar: [BarSection],
  lv_barcode: [],
  lv_btn: [],
  lv_btnmatrix: [],
  lv_calendar: [],
  lv_canvas: [CanvasFillSection],
  lv_chart: [ChartSection],
  lv_checkbox: [],
  lv_colorwheel: [],
  lv_dropdown: [],
  lv_gif: [],
  lv_img: [ImagePivotRow],
  lv_imgbtn: [],
  lv_keyboard: [],
  lv_label: [],
  lv_led: [],
  lv_line: [],
  lv_list: [],
  lv_menu: [],
  lv_meter: [],
  lv_msgbox: [MsgboxRows],
  lv_obj: [],
  lv_qrcode: [],
  lv_roller: [],
  lv_scale: [],
  lv_slider: [SliderSection],
  lv_span: [],
  lv_spinbox: [SpinboxSection],
  lv_spinner: [],
  lv_switch: [],
  lv_table: [],
  lv_tabview: [TabviewSection],
  lv_textarea: [],
  lv_tileview: [],
  lv_win: [WindowContentSection],
};
