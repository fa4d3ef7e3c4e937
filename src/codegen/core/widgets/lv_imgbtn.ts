import { widgetFillMode } from '../../../model/resources/image-variants.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { imageFields } from './image-fields.ts';
import { buttonLabelFields } from './lv_btn.ts';
import { propString } from './widget-props.ts';

export function imageButtonContext(widget: WidgetNode, build: BuildContext) {
  const images = states.flatMap((state) => {
    const src = propString(widget, `src_${state.toLowerCase()}`);
    const fillMode = widgetFillMode(widget);
    return src ? [{ state, ...imageFields(src, widget, build, fillMode) }] : [];
  });
  return {
    isCheckable: images.some(({ state }) => state.startsWith('CHECKED')),
    images,
    ...buttonLabelFields(widget, build),
  };
}

const states = [
  'RELEASED',
  'PRESSED',
  'DISABLED',
  'CHECKED_RELEASED',
  'CHECKED_PRESSED',
  'CHECKED_DISABLED',
];
