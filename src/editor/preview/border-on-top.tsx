import type { CSSProperties } from 'react';
import { opaToUnit } from './styles/css-colors.ts';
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
  const css = { ...look.themeCss(look.widget.type), ...look.ownCss() };
  const border = Object.entries(css).filter(([name]) => name.startsWith('border'));
  return <div style={{ ...style, ...Object.fromEntries(border) }} />;
}
