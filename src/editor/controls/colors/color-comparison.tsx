import { useTexts } from '../../i18n/texts.ts';
import { paintCss } from './color-gradient.ts';
import type { ColorDraft } from './color-picker.tsx';
import { opacityPercent } from './color-values.ts';

export interface ColorComparisonProps {
  readonly present: ColorDraft;
  readonly draft: ColorDraft;
}

export function ColorComparison({ present, draft }: ColorComparisonProps) {
  const t = useTexts();
  return (
    <div className="color-comparison">
      <Sample label={t('colorPicker.current')} shown={present} />
      <span aria-hidden>→</span>
      <Sample label={t('colorPicker.new')} shown={draft} />
    </div>
  );
}

function Sample({ label, shown }: { readonly label: string; readonly shown: ColorDraft }) {
  const t = useTexts();
  const { color, opacity, gradient } = shown;
  return (
    <figure>
      <div className="color-sample">
        <div style={paintCss(color, opacity, gradient)} />
      </div>
      <figcaption className="hint">
        {label} · {t('colorPicker.opacityValue', { value: opacityPercent(opacity) })}
      </figcaption>
    </figure>
  );
}
