/*
 * Shows a tab for each variant of a typography and lets the user add or remove variants by
 * language. Both actions go to the design store and then move the parent's selection, which
 * decides the active tab. One menu state serves the add button and the right click on a tab.
 */
import { Plus } from 'lucide-react';
import { useState } from 'react';
import { readI18n } from '../../../model/texts/languages.ts';
import type { Typography } from '../../../model/typographies/typography.ts';
import { ContextMenu } from '../../controls/context-menu.tsx';
import { IconButton } from '../../controls/icon-button.tsx';
import { TabStrip } from '../../controls/tab-strip.tsx';
import { useTexts } from '../../i18n/texts.ts';
import { design } from '../../state/design-store.ts';
import { useProjectFields } from '../../state/use-design.ts';

export interface VariantTabsProps {
  readonly typography: Typography;
  readonly language: string;
  readonly onSelect: (language: string) => void;
}

/** A typography can have another font for some of the project's languages. */
export function VariantTabs({ typography, language, onSelect }: VariantTabsProps) {
  const { id, variants } = typography;
  const t = useTexts();
  const languageName = useLanguageName();
  const languages = useProjectLanguages();
  // `removed` decides what the menu offers: with a code it removes that variant, without one it
  // lists the languages that can be added.
  const [menu, setMenu] = useState<{ x: number; y: number; removed?: string }>();
  // With the languages en, de and fr and variants for `''` and de, this leaves en and fr. When
  // nothing is left, the add button disappears.
  const missing = languages.filter(
    ({ code }) => !variants.some((variant) => variant.language === code),
  );
  const add = (code: string) => {
    design.addTypographyVariant(id, code);
    onSelect(code);
  };
  const remove = (code: string) => {
    design.removeTypographyVariant(id, code);
    // The removed variant can't stay selected, so the selection goes back to the one without a
    // language.
    onSelect('');
  };
  return (
    <>
      <TabStrip
        items={variants.map((variant) => ({
          key: variant.language,
          label: languageName(variant.language),
        }))}
        active={language}
        onChange={onSelect}
        onItemContextMenu={(code, event) => {
          event.preventDefault();
          // The variant without a language has the code `''` and gets no menu, so it can't be
          // removed from here. The browser's own menu is already held back by then.
          if (!code) return;
          onSelect(code);
          setMenu({ x: event.clientX, y: event.clientY, removed: code });
        }}
        trailing={
          missing.length > 0 && (
            <IconButton
              label={t('properties.typography.addVariant')}
              className="small"
              onClick={(event) => {
                // Opens the menu at the lower left corner of the button, not at the pointer, so
                // its place is the same when the button is pressed from the keyboard.
                const { left, bottom } = event.currentTarget.getBoundingClientRect();
                setMenu({ x: left, y: bottom });
              }}
            >
              <Plus size={14} />
            </IconButton>
          )
        }
      />
      {menu && (
        <ContextMenu
          x={menu.x}
          y={menu.y}
          onClose={() => setMenu(undefined)}
          entries={
            menu.removed === undefined
              ? missing.map(({ code }) => ({
                  id: `variant.add.${code}`,
                  label: { text: languageName(code) },
                  run: () => add(code),
                }))
              : [
                  {
                    id: 'variant.remove',
                    label: 'properties.typography.removeVariant',
                    isDestructive: true,
                    // The code is set in this branch, but TypeScript does not carry that check on
                    // a mutable property into the callback, hence the fallback.
                    run: () => remove(menu.removed ?? ''),
                  },
                ]
          }
        />
      )}
    </>
  );
}

function useProjectLanguages() {
  return readI18n(useProjectFields('i18n')).languages;
}

/** The variant without a language serves all that have none. */
export function useLanguageName(): (code: string) => string {
  const t = useTexts();
  const languages = useProjectLanguages();
  // A variant may be for a language that the project does not list. Its bare code is then the
  // label, so the tab can still be told apart.
  return (code) =>
    code === ''
      ? t('properties.typography.defaultVariant')
      : (languages.find((language) => language.code === code)?.displayName ?? code);
}
