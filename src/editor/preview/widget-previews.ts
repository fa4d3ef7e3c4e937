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

/** How the page draws each type. */
export const widgetPreviews: Partial<Record<WidgetType, ComponentType<PreviewProps>>> = {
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
