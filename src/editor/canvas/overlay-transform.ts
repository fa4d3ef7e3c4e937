import { useShallow } from 'zustand/shallow';
import { defaultImageSettings } from '../../model/resources/image-settings.ts';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { styleChangesToCss } from '../preview/styles/style-css.ts';
import { numberProp } from '../preview/widget-props.ts';
import type { DesignState } from '../state/design-state.ts';
import { useDesign } from '../state/use-design.ts';

/** CSS in display pixels. */
export interface OverlayTransform {
  readonly transform?: string;
  readonly transformOrigin?: string;
}

/** What a widget's transform depends on beside the widget. */
export type TransformContext = Pick<
  DesignState,
  'stylePreview' | 'previewStyleState' | 'selectedId' | 'imageSettingsMap'
>;

export function useTransformContext(): TransformContext {
  return useDesign(
    useShallow(({ stylePreview, previewStyleState, selectedId, imageSettingsMap }) => ({
      stylePreview,
      previewStyleState,
      selectedId,
      imageSettingsMap,
    })),
  );
}

/** How a widget is turned and zoomed on the canvas. */
export function overlayTransform(widget: WidgetNode, state: TransformContext): OverlayTransform {
  const image = widget.type === 'lv_img' ? imageTransform(widget, state) : {};
  const tried = state.stylePreview?.widgetId === widget.id ? state.stylePreview.changes : [];
  const changes = mergeStyleChanges(widget.styleChanges ?? [], tried);
  if (!changes.some(({ property }) => /^trans(form|late)_/.test(property))) return image;
  const shownState = widget.id === state.selectedId ? state.previewStyleState : 'default';
  const style = styleChangesToCss(changes, shownState);
  return {
    transform: style.transform ?? image.transform,
    transformOrigin: style.transformOrigin?.toString() ?? image.transformOrigin,
  };
}

/** LVGL can't turn or zoom an image that has a palette. */
function imageTransform(
  widget: WidgetNode,
  { imageSettingsMap }: TransformContext,
): OverlayTransform {
  const { colorFormat } = imageSettingsMap[String(widget.properties.src)] ?? defaultImageSettings;
  const zoom = numberProp(widget, 'zoom', 256) / 256;
  const angle = numberProp(widget, 'angle', 0);
  if (colorFormat.startsWith('INDEXED') || (zoom === 1 && angle === 0)) return {};
  const pivotX = widget.w / 2 + numberProp(widget, 'pivot_x', 0);
  const pivotY = widget.h / 2 + numberProp(widget, 'pivot_y', 0);
  return {
    transform: `scale(${zoom}) rotate(${angle}deg)`,
    transformOrigin: `${pivotX}px ${pivotY}px`,
  };
}

/** For a box that is larger than the widget on every side. */
export function shiftTransformOrigin(
  { transform, transformOrigin }: OverlayTransform,
  inset: number,
): OverlayTransform {
  return { transform, transformOrigin: changePixels(transformOrigin, (px) => px + inset) };
}

/** For an element that isn't zoomed with the stage. */
export function zoomTransform(
  { transform, transformOrigin }: OverlayTransform,
  scale: number,
): OverlayTransform {
  const zoomed = (css?: string) => changePixels(css, (px) => px * scale);
  return { transform: zoomed(transform), transformOrigin: zoomed(transformOrigin) };
}

function changePixels(css: string | undefined, change: (pixels: number) => number) {
  return css?.replace(/(-?[\d.]+)px/g, (_, pixels: string) => `${change(Number(pixels))}px`);
}
