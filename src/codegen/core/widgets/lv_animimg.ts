import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { imageFields } from './image-fields.ts';
import { toDuration, toSize } from './whole-numbers.ts';

/** LVGL keeps their number in a byte with a sign, and divides by it. */
const maxFrames = 127;

export function animatedImageContext(widget: WidgetNode, build: BuildContext) {
  const { animImgSrc = [], varName } = widget;
  const { duration, repeat_count: repeatCount, src } = propsOf(widget, 'lv_animimg');
  const paths = (animImgSrc.length > 0 ? animImgSrc : [src]).map((path) => path.trim());
  const frames = paths.filter(Boolean).map((path) => imageFields(path, widget, build));
  const resolvedFrames = frames.filter(({ imageName }) => imageName);
  return {
    duration: toDuration(duration),
    repeatCount: toSize(repeatCount) || 'LV_ANIM_REPEAT_INFINITE',
    srcVarName: `${varName}_src`,
    resolvedFrames: resolvedFrames.slice(0, maxFrames),
    surplusFrameCount: Math.max(0, resolvedFrames.length - maxFrames),
    unresolvedFrames: frames.filter(({ imageName }) => !imageName),
  };
}
