import type { ComponentType } from 'react';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { PreviewProps } from './widget-look.ts';
import { AnimatedImagePreview } from './widgets/lv_animimg.tsx';
import { ArcPreview } from './widgets/lv_arc.tsx';
import { ArcLabelPreview } from './widgets/lv_arclabel.tsx';
import { BarPreview } from './widgets/lv_bar.tsx';
import { BarcodePreview } from './widgets/lv_barcode.tsx';
import { ButtonPreview } from './widgets/lv_btn.tsx';
import { ButtonMatrixPreview } from './widgets/lv_btnmatrix.tsx';
import { CalendarPreview } from './widgets/lv_calendar.tsx';
import { CanvasPreview } from './widgets/lv_canvas.tsx';
import { ChartPreview } from './widgets/lv_chart.tsx';
import { CheckboxPreview } from './widgets/lv_checkbox.tsx';
import { ColorwheelPreview } from './widgets/lv_colorwheel.tsx';
import { DropdownPreview } from './widgets/lv_dropdown.tsx';
import { GifPreview } from './widgets/lv_gif.tsx';
import { ImagePreview } from './widgets/lv_img.tsx';
import { ImageButtonPreview } from './widgets/lv_imgbtn.tsx';
import { KeyboardPreview } from './widgets/lv_keyboard.tsx';
import { LabelPreview } from './widgets/lv_label.tsx';
import { LedPreview } from './widgets/lv_led.tsx';
import { LinePreview } from './widgets/lv_line.tsx';
import { ListPreview } from './widgets/lv_list.tsx';
import { MenuPreview } from './widgets/lv_menu.tsx';
import { MeterPreview } from './widgets/lv_meter.tsx';
import { MessageBoxPreview } from './widgets/lv_msgbox.tsx';
import { ContainerPreview } from './widgets/lv_obj.tsx';
import { QrCodePreview } from './widgets/lv_qrcode.tsx';
import { RollerPreview } from './widgets/lv_roller.tsx';
import { ScalePreview } from './widgets/lv_scale.tsx';
import { SliderPreview } from './widgets/lv_slider.tsx';
import { SpanPreview } from './widgets/lv_span.tsx';
import { SpinboxPreview } from './widgets/lv_spinbox.tsx';
import { SpinnerPreview } from './widgets/lv_spinner.tsx';
import { SwitchPreview } from './widgets/lv_switch.tsx';
import { TablePreview } from './widgets/lv_table.tsx';
import { TabviewPreview } from './widgets/lv_tabview.tsx';
import { TextAreaPreview } from './widgets/lv_textarea.tsx';
import { TileviewPreview } from './widgets/lv_tileview.tsx';
import { WindowPreview } from './widgets/lv_win.tsx';

/** How the page draws each type. */
export const widgetPreviews: Record<WidgetType, ComponentType<PreviewProps>> = {
  lv_animimg: AnimatedImagePreview,
  lv_arc: ArcPreview,
  lv_arclabel: ArcLabelPreview,
  lv_bar: BarPreview,
  lv_barcode: BarcodePreview,
  lv_btn: ButtonPreview,
  lv_btnmatrix: ButtonMatrixPreview,
  lv_calendar: CalendarPreview,
  lv_canvas: CanvasPreview,
  lv_chart: ChartPreview,
  lv_checkbox: CheckboxPreview,
  lv_colorwheel: ColorwheelPreview,
  lv_dropdown: DropdownPreview,
  lv_gif: GifPreview,
  lv_img: ImagePreview,
  lv_imgbtn: ImageButtonPreview,
  lv_keyboard: KeyboardPreview,
  lv_label: LabelPreview,
  lv_led: LedPreview,
  lv_line: LinePreview,
  lv_list: ListPreview,
  lv_menu: MenuPreview,
  lv_meter: MeterPreview,
  lv_msgbox: MessageBoxPreview,
  lv_obj: ContainerPreview,
  lv_qrcode: QrCodePreview,
  lv_roller: RollerPreview,
  lv_scale: ScalePreview,
  lv_slider: SliderPreview,
  lv_span: SpanPreview,
  lv_spinbox: SpinboxPreview,
  lv_spinner: SpinnerPreview,
  lv_switch: SwitchPreview,
  lv_table: TablePreview,
  lv_tabview: TabviewPreview,
  lv_textarea: TextAreaPreview,
  lv_tileview: TileviewPreview,
  lv_win: WindowPreview,
};
