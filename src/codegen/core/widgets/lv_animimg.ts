import type { WidgetNode } from '../../../model/widgets/widget-node.ts';
import type { BuildContext } from '../build-context.ts';
import { imageFields } from './image-fields.ts';
import { toSize } from './whole-numbers.ts';
import { propNumber, propString } from './widget-props.ts';

/** LVGL keeps their number in a byte with a sign, and divides by it. */
const maxFrames = 127;

export function animatedImageContext(widget: WidgetNode, build: BuildContext) {
  const frames = framePaths(widget).map((path) => imageFields(path, widget, build));
  const resolvedFrames = frames.filter(({ imageName }) => imageName);
  return {
    duration: Math.max(0, propNumber(widget, 'duration') ?? 1000),
    repeatCount: toSize(propNumber(widget, 'repeat_count')) || 'LV_ANIM_REPEAT_INFINITE',
    srcVarName: `${widget.varName}_src`,
    resolvedFrames: resolvedFrames.slice(0, maxFrames),
    surplusFrameCount: Math.max(0, resolvedFrames.length - maxFrames),
    unresolvedFrames: frames.filter(({ imageName }) => !imageName),
  };
}

function framePaths(widget: WidgetNode): readonly string[] {
  const { animImgSrc = [] } = widget;
  const paths = animImgSrc.length > 0 ? animImgSrc : [propString(widget, 'src') ?? ''];
  return paths.map((path) => path.trim()).filter((path) => path);
}
