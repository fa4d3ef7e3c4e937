import { useShallow } from 'zustand/shallow';
import { mergeStyleChanges } from '../../model/styles/style-rules.ts';
import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { type CssTransform, imageTransform } from '../preview/images/image-transform.ts';
import { imagePath } from '../preview/images/shown-images.ts';
import { styleChangesToCss } from '../preview/styles/style-css.ts';
import type { DesignState } from '../state/design-state.ts';
import { useDesign } from '../state/use-design.ts';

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
export function overlayTransform(widget: WidgetNode, state: TransformContext): CssTransform {
  const settings = state.imageSettingsMap[imagePath(widget.properties.src)];
  const image = widget.type === 'lv_img' ? imageTransform(widget, settings) : {};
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

/** For a box that is larger than the widget on every side. */
export function shiftTransformOrigin(
  { transform, transformOrigin }: CssTransform,
  inset: number,
): CssTransform {
  return { transform, transformOrigin: changePixels(transformOrigin, (px) => px + inset) };
}

/** For an element that isn't zoomed with the stage. */
export function zoomTransform(
  { transform, transformOrigin }: CssTransform,
  scale: number,
): CssTransform {
  const zoomed = (css?: string) => changePixels(css, (px) => px * scale);
  return { transform: zoomed(transform), transformOrigin: zoomed(transformOrigin) };
}

function changePixels(css: string | undefined, change: (pixels: number) => number) {
  return css?.replace(/(-?[\d.]+)px/g, (_, pixels: string) => `${change(Number(pixels))}px`);
}
