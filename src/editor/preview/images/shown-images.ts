import type { StyleChange } from '../../../model/styles/style-change.ts';
import { normalizeListItems } from '../../../model/widgets/list-items.ts';
import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

/** The paths of all images that a widget can show, in whatever state. */
export function shownImages(
  widget: WidgetNode,
  changes: readonly StyleChange[],
): readonly string[] {
  const sources = Object.entries(widget.properties).filter(([key]) => key.startsWith('src'));
  const values = [
    ...sources.map(([, value]) => value),
    ...changes.filter(({ property }) => property === 'bg_img_src').map(({ value }) => value),
    ...(widget.animImgSrc ?? []),
    ...normalizeListItems(widget.listItems).map(({ imageSrc }) => imageSrc),
    ...(widget.meterIndicators ?? []).map(({ imageSrc }) => imageSrc),
    ...(widget.winButtons ?? []).map(({ imageSrc }) => imageSrc),
    ...(widget.canvasShapes ?? []).map((shape) => shape.type === 'IMAGE' && shape.imageSrc),
  ];
  return [...new Set(values.map(imagePath).filter((path) => path !== ''))];
}

/** The path as it is looked up; empty when none is named. */
export function imagePath(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}
