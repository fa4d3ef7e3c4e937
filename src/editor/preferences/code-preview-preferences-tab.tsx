/*
 * Sets the family and the size of the font for code, and applies both while the user is still
 * choosing. During an edit the size field shows its own text, as a half-typed number can be out of
 * range. The store meanwhile gets the typed size if it is in range, and otherwise the size from
 * before the edit. Leaving the field ends the edit and shows the stored size again.
 */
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
  // Undefined outside an edit. `sizeBefore` has to be remembered, because typing overwrites the
  // stored size.
  const [edit, setEdit] = useState<{ readonly text: string; readonly sizeBefore: number }>();
  const isValid = edit === undefined || isFontSize(readNumber(edit.text));
  const type = (typed: string) => {
    const text = tidyNumericText(typed, {});
    const size = readNumber(text) ?? NaN;
    // Only the first change of an edit takes the stored size; later ones keep what that found.
    // Starting from 14, a typed 17 is stored at once, and the 170 after it brings back 14 and not
    // 17.
    const { sizeBefore } = edit ?? { sizeBefore: stored };
    setEdit({ text, sizeBefore });
    // The code shows a size at once, and so it has shown the 17 of a 170.
    design.setCodePreviewFontSize(isFontSize(size) ? size : sizeBefore);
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
          value={edit?.text ?? stored}
          aria-invalid={!isValid}
          onChange={(event) => type(event.target.value)}
          onBlur={() => setEdit(undefined)}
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

/**
 * Both ends belong to the range. NaN fails each comparison, so a text without a number is no size,
 * and the default turns undefined into that case.
 */
const isFontSize = (size = NaN): boolean => min <= size && size <= max;
