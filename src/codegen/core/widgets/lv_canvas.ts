import { clampValue } from '../../../base/clamp-value.ts';
import { propsOf } from '../../../model/widgets/props-of.ts';
import type { WidgetNode, WidgetTree } from '../../../model/widgets/widget-node.ts';
import { walkWidgets } from '../../../model/widgets/widget-tree.ts';
import type { BuildContext } from '../build-context.ts';
import { toByte, toCHexColor } from '../c/c-text.ts';
import { shapeFields } from './canvas-shapes.ts';

export function canvasContext(widget: WidgetNode, build: BuildContext) {
  const { varName, canvasShapes = [], w, h } = widget;
  const isInStruct = build.isComponent === true;
  const { bg_color: color, bg_opa: opacity } = propsOf(widget, 'lv_canvas');
  return {
    w: toSide(w),
    h: toSide(h),
    isInStruct,
    bufferVarName: isInStruct ? `scr->${bufferMember(widget)}` : `${varName}_buf`,
    bgColor: toCHexColor(color),
    bgOpa: toByte(opacity),
    shapes: canvasShapes
      .map((shape, index) => ({
        pointsVarName: `${varName}_pts_${index}`,
        ...shapeFields(shape, widget, build),
      }))
      .filter(isDrawn),
  };
}

/** What the struct of a component has for the pixels of its canvases. */
export function canvasBuffers(widgets: WidgetTree, { target }: BuildContext): string[] {
  return [...walkWidgets(widgets)]
    .filter(({ type }) => type === 'lv_canvas')
    .flatMap((canvas) =>
      target.canvasBuffer(bufferMember(canvas), toSide(canvas.w), toSide(canvas.h)),
    );
}

const bufferMember = ({ varName }: WidgetNode) => `kz54_buf_${varName}`;

/** The buffer needs whole pixels, and one at least. Of longer sides LVGL 9 can't count the bytes. */
const toSide = (side: number) => clampValue(Math.round(side), 1, 2 ** 13 - 1);

/** C has no empty arrays, and a single point is no line. */
function isDrawn(shape: object): boolean {
  return !('pointCount' in shape) || Number(shape.pointCount) >= 2;
}
