import { type ComponentProps, type CSSProperties, useId } from 'react';
import { useTexts } from '../../i18n/texts.ts';
import { useFieldName } from '../field-label.tsx';
import { type ColorGradient, paintCss } from './color-gradient.ts';
import { opacityPercent } from './color-values.ts';
import './color-button.css';

/** A small sample of a colour, or of whatever else `paint` draws. */
export function ColorSwatch({ paint }: { readonly paint: CSSProperties }) {
  return (
    <span className="swatch" aria-hidden>
      <span style={paint} />
    </span>
  );
}

export interface ColorButtonProps extends Omit<ComponentProps<'button'>, 'color'> {
  readonly color: string;
  /** 0 to 255. Absent for what is always opaque. */
  readonly opacity?: number;
  readonly gradient?: ColorGradient;
}

/** Shows a colour in full and opens whatever edits it. */
export function ColorButton({ color, opacity, gradient, ...props }: ColorButtonProps) {
  const t = useTexts();
  const id = useId();
  const name = useFieldName(undefined, id);
  return (
    <button type="button" id={id} {...name} {...props} className="field color-button">
      <ColorSwatch paint={paintCss(color, opacity, gradient)} />
      <span className="cut">{color.toUpperCase()}</span>
      {opacity !== undefined && (
        <span className="muted">
          {t('colorPicker.opacityShort', { value: opacityPercent(opacity) })}
        </span>
      )}
    </button>
  );
}
