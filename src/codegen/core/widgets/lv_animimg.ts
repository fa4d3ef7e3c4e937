/*
 * Gathers what the template for an animated image needs. Blank paths are dropped first, then the
 * frames are split by whether an image name was found. The limit applies only to frames that were
 * found, so missing ones don't use it up.
 */
import { framesOf } from '../../../model/widgets/lv_animimg.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { imageFields } from './image-fields.ts';
import { toDuration, toSize } from './whole-numbers.ts';

/** LVGL keeps their number in a byte with a sign, and divides by it. */
const maxFrames = 127;

export function animatedImageContext(widget: WidgetNode, build: BuildContext) {
  const { duration, repeat_count: repeatCount } = propsOf(widget, 'lv_animimg');
  const paths = framesOf(widget).filter((path) => path.trim());
  const frames = paths.map((path) => imageFields(path.trim(), widget, build));
  const resolvedFrames = frames.filter(({ imageName }) => imageName);
  // A repeat count of 0 also means without end. With 130 frames found, 127 are played and 3 are
  // reported as surplus.
  return {
    duration: toDuration(duration),
    repeatCount: toSize(repeatCount) || 'LV_ANIM_REPEAT_INFINITE',
    srcVarName: `${widget.varName}_src`,
    resolvedFrames: resolvedFrames.slice(0, maxFrames),
    surplusFrameCount: Math.max(0, resolvedFrames.length - maxFrames),
    unresolvedFrames: frames.filter(({ imageName }) => !imageName),
  };
}
