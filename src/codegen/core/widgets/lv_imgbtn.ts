import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { imageFields } from './image-fields.ts';
import { buttonLabelFields } from './lv_btn.ts';

export function imageButtonContext(widget: WidgetNode, build: BuildContext) {
  const props = propsOf(widget, 'lv_imgbtn');
  const images = states.flatMap((state) => {
    const src = props[`src_${state}`];
    const fillMode = widgetFillMode(widget);
    return src
      ? [{ state: state.toUpperCase(), ...imageFields(src, widget, build, fillMode) }]
      : [];
  });
  return {
    isCheckable: images.some(({ state }) => state.startsWith('CHECKED')),
    images: images.map((image) => ({
      ...image,
      isFile: build.images.filePathBySymbol.has(image.imageName ?? ''),
    })),
    ...buttonLabelFields(widget, build),
  };
}

const states = [
  'released',
  'pressed',
  'disabled',
  'checked_released',
  'checked_pressed',
  'checked_disabled',
] as const;
