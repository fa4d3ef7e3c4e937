import type { CSSProperties } from 'react';
import type { WidgetLook } from '../widget-look.ts';

/** The CSS of a part that is a label of its own. */
export function labelPartCss(look: WidgetLook, part: string): CSSProperties {
  return { ...look.partCss(part), ...look.fontCss(part) };
}
