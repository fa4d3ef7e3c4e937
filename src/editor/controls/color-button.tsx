import { type ComponentProps, useId } from 'react';
import { useTexts } from '../i18n/texts.ts';
import { useFieldName } from './field-label.tsx';
import './color-button.css';

/** A small sample. `background` is any CSS background, also a gradient or a colour with alpha. */
export function ColorSwatch({ background }: { readonly background: string }) {
  return (
    <span className="swatch" aria-hidden>
      <span style={{ background }} />
    </span>
  );
}

export interface ColorButtonProps extends ComponentProps<'button'> {
  readonly color: string;
  /** 0 to 255. */
  readonly opacity: number;
  /** What the sample shows, where it is more than the colour at that opacity. */
  readonly background?: string;
}

/** Shows a colour in full and opens whatever edits it. */
export function ColorButton({ color, opacity, background, ...props }: ColorButtonProps) {
  const t = useTexts();
  const id = useId();
  const name = useFieldName(undefined, id);
  const percent = Math.round((opacity / 255) * 100);
  return (
    <button type="button" id={id} {...name} {...props} className="field">
      <ColorSwatch
        background={background ?? `color-mix(in srgb, ${color} ${percent}%, transparent)`}
      />
      <span className="cut">
        {color.toUpperCase()} {t('colorPicker.opacityValue', { value: percent })}
      </span>
    </button>
  );
}
