import { encodeBarcodeText } from './code128.ts';
import { propsOf } from './props-of.ts';
import type { WidgetNode, WidgetProperties } from './widget-node.ts';

/**
 * Gives a changed barcode the length of its bars, which depends on its data and can't be chosen.
 * Only the other side follows the patch.
 */
export function fitBarcodeGeometry(
  widget: WidgetNode,
  patch: Partial<WidgetNode>,
): Partial<WidgetNode> {
  const { w, h, properties = widget.properties } = patch;
  const isResized = w !== undefined || h !== undefined;
  if (widget.type !== 'lv_barcode' || !(isResized || patch.properties)) return patch;
  const length = barcodeLength(properties);
  if (length === undefined) return patch;

  const axis = barcodeLengthAxis(properties);
  const hasTurned = axis !== barcodeLengthAxis(widget.properties);
  const size =
    hasTurned && !isResized ? { w: widget.h, h: widget.w } : { w: w ?? widget.w, h: h ?? widget.h };
  return { ...patch, ...size, [axis]: length };
}

/** How long a barcode is in pixels. Absent when the data can't be written as one. */
export function barcodeLength(properties: WidgetProperties): number | undefined {
  const modules = encodeBarcodeText(barcodeDataOrDefault(properties));
  return modules && modules.length * barcodeScale(properties);
}

/** The side of the widget that runs along the bars. */
export function barcodeLengthAxis(properties: WidgetProperties): 'w' | 'h' {
  return propsOf({ properties }, 'lv_barcode').direction === 'VER' ? 'h' : 'w';
}

/** Pixels a module. */
export function barcodeScale(properties: WidgetProperties): number {
  return Math.max(1, Math.round(propsOf({ properties }, 'lv_barcode').scale));
}

function barcodeDataOrDefault(properties: WidgetProperties): string {
  return propsOf({ properties }, 'lv_barcode').data;
}
