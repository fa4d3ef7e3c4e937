import type { CSSProperties } from 'react';
import { opaToUnit } from './styles/css-colors.ts';
import { styleValuesToCss } from './styles/style-css.ts';
import type { WidgetLook } from './widget-look.ts';

interface BorderOnTopProps {
  readonly look: WidgetLook;
  /** The edges of the widget. */
  readonly style: CSSProperties;
}

/** Most borders lie over what a widget holds. Drawn twice, one that can be seen through would get darker. */
export function BorderOnTop({ look, style }: BorderOnTopProps) {
  const isSolid = ['opa', 'border_opa'].every((property) => opaToUnit(look.value(property)) === 1);
  if (!isSolid || look.value('border_post') !== true) return null;
  return <div style={{ ...style, ...borderOf(look) }} />;
}

/** For an element over what would hide the border. */
export function borderOf(look: WidgetLook, part?: string, state?: string): CSSProperties {
  const values = borderProps.map((property) => [property, look.value(property, part, state)]);
  return styleValuesToCss(Object.fromEntries(values));
}

const borderProps = ['border_width', 'border_color', 'border_opa', 'border_side', 'radius'];
