/*
 * Draws a button that removes a language, at once if the language is empty and otherwise after a
 * confirmation. A click counts the language's texts in the store and its image replacements. If
 * there are any of either, the number of texts is kept as state, and that state is what opens the
 * dialog.
 */
import { type ReactNode, useState } from 'react';
import { ownValue } from '../../base/own-value.ts';
import type { I18nLanguage } from '../../model/texts/i18n-table.ts';
import { ConfirmDialog } from '../controls/confirm-dialog.tsx';
import { IconButton } from '../controls/icon-button.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design, designStore } from '../state/design-store.ts';

export interface RemoveLanguageButtonProps {
  readonly language: I18nLanguage;
  readonly className?: string;
  readonly children: ReactNode;
}

/** Asks first when the language holds something: no undo step reaches it. */
export function RemoveLanguageButton({
  language: { code, displayName, imageOverrides = {} },
  className,
  children,
}: RemoveLanguageButtonProps) {
  const t = useTexts();
  // Undefined means that no question is open. 0 is a real count, so the dialog has to be tested
  // against undefined and not for truth.
  const [askedCount, setAskedCount] = useState<number>();
  const removeOrAsk = () => {
    const count = countTexts(code);
    // Images count towards asking but not towards the number shown: no texts and two replaced
    // images still ask, with the number 0.
    if (count + Object.keys(imageOverrides).length > 0) setAskedCount(count);
    else design.removeLanguage(code);
  };
  return (
    <>
      <IconButton label={t('i18nPanel.removeLanguage')} className={className} onClick={removeOrAsk}>
        {children}
      </IconButton>
      {askedCount !== undefined && (
        <ConfirmDialog
          heading={t('i18nPanel.removeLanguageTitle', { name: displayName || code })}
          subtext={t('i18nPanel.removeLanguageConfirm', { number: askedCount })}
          confirmLabel={t('common.delete')}
          isDestructive
          onAnswer={(goOn) => {
            // Either answer closes the question; only a yes goes on to remove.
            setAskedCount(undefined);
            if (goOn) design.removeLanguage(code);
          }}
        />
      )}
    </>
  );
}

/**
 * Reads the store at the moment of the click, so the button needn't be drawn again with each
 * edited text. An entry whose text for this language is missing or empty isn't counted, and
 * without a project the count is 0.
 */
function countTexts(code: string): number {
  const { entries = [] } = designStore.getState().kzProject?.i18n ?? {};
  return entries.filter(({ values }) => ownValue(values, code)).length;
}
