import { useState } from 'react';
import { readNumber, tidyNumericText } from '../controls/numeric-text.ts';
import { PropertyRow } from '../controls/property-row.tsx';
import { Select } from '../controls/select.tsx';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';
import {
  codePreviewFonts,
  codePreviewFontSizes,
  defaultCodePreviewFont,
  defaultCodePreviewFontSize,
} from '../state/code-preview-fonts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';

const { min, max } = codePreviewFontSizes;

/** The font of all code that the editor shows. */
export function CodePreviewPreferencesTab() {
  const t = useTexts();
  const family = useDesign((state) => state.codePreviewFontFamily);
  const stored = useDesign((state) => state.codePreviewFontSize);
  const [typed, setTyped] = useState<string>();
  const isValid = typed === undefined || isFontSize(readNumber(typed));
  const type = (text: string) => {
    const tidied = tidyNumericText(text, {});
    const size = readNumber(tidied);
    setTyped(tidied);
    if (size !== undefined && isFontSize(size)) design.setCodePreviewFontSize(size);
  };
  const isDefault = family === defaultCodePreviewFont && stored === defaultCodePreviewFontSize;
  return (
    <>
      <p className="muted">{t('preferences.codePreview.description')}</p>
      <PropertyRow label={t('preferences.codePreview.fontFamilyLabel')}>
        <Select
          value={family}
          onChange={design.setCodePreviewFontFamily}
          placeholder={family}
          options={codePreviewFonts.map(({ value, labelKey }) => ({
            value,
            label: t(`preferences.codePreview.fonts.${labelKey}`),
          }))}
        />
      </PropertyRow>
      <PropertyRow label={t('preferences.codePreview.fontSizeLabel')}>
        <Input
          type="number"
          min={min}
          max={max}
          value={typed ?? stored}
          aria-invalid={!isValid}
          onChange={(event) => type(event.target.value)}
          onBlur={() => setTyped(undefined)}
        />
        px
        <span className={isValid ? 'hint' : 'error'}>
          {t('preferences.codePreview.fontSizeHint', { min, max })}
        </span>
      </PropertyRow>
      <p className="hint">{t('preferences.codePreview.scrollHint')}</p>
      <button
        type="button"
        className="btn"
        disabled={isDefault}
        onClick={design.resetCodePreviewFont}
      >
        {t('preferences.codePreview.reset')}
      </button>
    </>
  );
}

const isFontSize = (size = NaN): boolean => min <= size && size <= max;
