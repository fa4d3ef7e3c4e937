import type { ComponentType } from 'react';
import type { WidgetType } from '../../model/widgets/widget-catalogue.ts';
import type { PreviewProps } from './widget-look.ts';
import { AnimatedImagePreview } from './widgets/lv_animimg.tsx';
import { ButtonPreview } from './widgets/lv_btn.tsx';
import { CheckboxPreview } from './widgets/lv_checkbox.tsx';
import { ColorwheelPreview } from './widgets/lv_colorwheel.tsx';
import { GifPreview } from './widgets/lv_gif.tsx';
import { ImagePreview } from './widgets/lv_img.tsx';
import { ImageButtonPreview } from './widgets/lv_imgbtn.tsx';
import { LabelPreview } from './widgets/lv_label.tsx';
import { LedPreview } from './widgets/lv_led.tsx';
import { LinePreview } from './widgets/lv_line.tsx';
import { ContainerPreview } from './widgets/lv_obj.tsx';
import { QrCodePreview } from './widgets/lv_qrcode.tsx';
import { SpinnerPreview } from './widgets/lv_spinner.tsx';
import { SwitchPreview } from './widgets/lv_switch.tsx';
import { TextAreaPreview } from './widgets/lv_textarea.tsx';

import { ArcPreview } from './widgets/lv_arc.tsx';
import { BarPreview } from './widgets/lv_bar.tsx';
import { SliderPreview } from './widgets/lv_slider.tsx';
import { SpinboxPreview } from './widgets/lv_spinbox.tsx';
import { ChartPreview } from './widgets/lv_chart.tsx';
import { MeterPreview } from './widgets/lv_meter.tsx';
import { ScalePreview } from './widgets/lv_scale.tsx';
import { ArcLabelPreview } from './widgets/lv_arclabel.tsx';
import { BarcodePreview } from './widgets/lv_barcode.tsx';
/** How the page draws each type. */
export const widgetPreviews: Partial<Record<WidgetType, ComponentType<PreviewProps>>> = {
  lv_arc: ArcPreview,
  lv_bar: BarPreview,
  lv_slider: SliderPreview,
  lv_spinbox: SpinboxPreview,
  lv_chart: ChartPreview,
  lv_meter: MeterPreview,
  lv_scale: ScalePreview,
  lv_arclabel: ArcLabelPreview,
  lv_barcode: BarcodePreview,
  lv_animimg: AnimatedImagePreview,
  lv_btn: ButtonPreview,
  lv_checkbox: CheckboxPreview,
  lv_colorwheel: ColorwheelPreview,
  lv_gif: GifPreview,
  lv_img: ImagePreview,
  lv_imgbtn: ImageButtonPreview,
  lv_label: LabelPreview,
  lv_led: LedPreview,
  lv_line: LinePreview,
  lv_obj: ContainerPreview,
  lv_qrcode: QrCodePreview,
  lv_spinner: SpinnerPreview,
  lv_switch: SwitchPreview,
  lv_textarea: TextAreaPreview,
};
