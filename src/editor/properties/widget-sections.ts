import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import { ChartAxesEditor } from './drawings/chart-axes-editor.tsx';
import { ChartCursorsEditor } from './drawings/chart-cursors-editor.tsx';
import { ChartSeriesEditor } from './drawings/chart-series-editor.tsx';
import { OptionsEditor } from './lists/options-editor.tsx';
import type { WidgetSection } from './widget-section.ts';
import { AnimImgFramesEditor } from './widgets/lv_animimg.tsx';
import { ArcSection } from './widgets/lv_arc.tsx';
import { BarSection } from './widgets/lv_bar.tsx';
import { BtnMatrixEditor } from './widgets/lv_btnmatrix.tsx';
import { CanvasFillSection, CanvasShapesEditor } from './widgets/lv_canvas.tsx';
import { ChartSection } from './widgets/lv_chart.tsx';
import { ImagePivotRow } from './widgets/lv_img.tsx';
import { KeyboardTargetsEditor } from './widgets/lv_keyboard.tsx';
import { LinePointsEditor } from './widgets/lv_line.tsx';
import { ListItemsEditor } from './widgets/lv_list.tsx';
import { MenuItemsEditor } from './widgets/lv_menu.tsx';
import { MeterEditor } from './widgets/lv_meter.tsx';
import { MsgboxButtonsEditor, MsgboxRows } from './widgets/lv_msgbox.tsx';
import { SliderSection } from './widgets/lv_slider.tsx';
import { SpanEditor } from './widgets/lv_span.tsx';
import { SpinboxSection } from './widgets/lv_spinbox.tsx';
import { TableCellsEditor } from './widgets/lv_table.tsx';
import { TabviewSection, TabviewTabsEditor } from './widgets/lv_tabview.tsx';
import { TileviewTilesEditor } from './widgets/lv_tileview.tsx';
import { WinButtonsEditor, WindowContentSection } from './widgets/lv_win.tsx';

/** What follows the plain property rows of each type, from top to bottom. */
export const widgetSections: Readonly<Record<WidgetType, readonly WidgetSection[]>> = {
  lv_animimg: [AnimImgFramesEditor],
  lv_arc: [ArcSection],
  lv_arclabel: [],
  lv_bar: [BarSection],
  lv_barcode: [],
  lv_btn: [],
  lv_btnmatrix: [BtnMatrixEditor],
  lv_calendar: [],
  lv_canvas: [CanvasFillSection, CanvasShapesEditor],
  lv_chart: [ChartSection, ChartAxesEditor, ChartSeriesEditor, ChartCursorsEditor],
  lv_checkbox: [],
  lv_colorwheel: [],
  lv_dropdown: [OptionsEditor],
  lv_gif: [],
  lv_img: [ImagePivotRow],
  lv_imgbtn: [],
  lv_keyboard: [KeyboardTargetsEditor],
  lv_label: [],
  lv_led: [],
  lv_line: [LinePointsEditor],
  lv_list: [ListItemsEditor],
  lv_menu: [MenuItemsEditor],
  lv_meter: [MeterEditor],
  lv_msgbox: [MsgboxRows, MsgboxButtonsEditor],
  lv_obj: [],
  lv_qrcode: [],
  lv_roller: [OptionsEditor],
  lv_scale: [],
  lv_slider: [SliderSection],
  lv_span: [SpanEditor],
  lv_spinbox: [SpinboxSection],
  lv_spinner: [],
  lv_switch: [],
  lv_table: [TableCellsEditor],
  lv_tabview: [TabviewSection, TabviewTabsEditor],
  lv_textarea: [],
  lv_tileview: [TileviewTilesEditor],
  lv_win: [WindowContentSection, WinButtonsEditor],
};
