import type { Point } from '../../model/geometry/box.ts';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import type { DesignState } from '../state/design-state.ts';
import { type CssTransform, imageTransform } from './images/image-transform.ts';
import { imagePath } from './images/shown-images.ts';
import { ownTransform } from './styles/own-transform.ts';
import { styleChangesToCss } from './styles/style-css.ts';

/** What a widget's transform depends on beside the widget. */
export type TransformContext = Pick<
  DesignState,
  'stylePreview' | 'previewStyleState' | 'selectedId' | 'imageSettingsMap'
>;

/** How a widget is turned and zoomed on the canvas. */
export function widgetTransform(widget: WidgetNode, state: TransformContext): CssTransform {
  const settings = state.imageSettingsMap[imagePath(widget.properties.src)];
  const image = widget.type === 'lv_img' ? imageTransform(widget, settings) : {};
  const tried = state.stylePreview?.widgetId === widget.id ? state.stylePreview.changes : [];
  const changes = mergeStyleChanges(widget.styleChanges ?? [], tried);
  if (!changes.some(({ property }) => /^trans(form|late)_/.test(property))) return image;
  const shownState = widget.id === state.selectedId ? state.previewStyleState : 'default';
  const style = styleChangesToCss(changes, shownState);
  const transformOrigin = style.transformOrigin?.toString() ?? image.transformOrigin;
  return { ...image, transformOrigin, ...ownTransform(style) };
}

/** The transform of all that the widget holds, in the coordinates that its corner is given in. */
export function transformAt(widget: WidgetNode, corner: Point, context: TransformContext): string {
  const { transform, transformOrigin = '' } = widgetTransform(widget, context);
  if (!transform) return '';
  const [pivotX = 0, pivotY = 0] = transformOrigin
    .split(' ')
    .map((px) => Number.parseFloat(px) || 0);
  const [x, y] = [corner.x + pivotX, corner.y + pivotY];
  return ` translate(${x}px, ${y}px) ${transform} translate(${-x}px, ${-y}px)`;
}

/** Where a point of a widget lies in its parent. */
export function turnedPoint(widget: WidgetNode, point: Point, context: TransformContext): Point {
  const place = { x: widget.x + point.x, y: widget.y + point.y };
  return pointAfter(transformAt(widget, widget, context), place);
}

/** Where a transform brings a point. */
export function pointAfter(transform: string, point: Point): Point {
  return transform === '' ? point : moved(new DOMMatrix(transform), point);
}

/** The point that a transform brings there. Nowhere, if it leaves nothing to be seen. */
export function pointBefore(transform: string, point: Point): Point {
  return transform === '' ? point : moved(new DOMMatrix(transform).inverse(), point);
}

function moved({ a, b, c, d, e, f }: DOMMatrix, { x, y }: Point): Point {
  return { x: a * x + c * y + e, y: b * x + d * y + f };
}
