import { Fragment } from 'react';
import { isMac } from '../../controls/shortcuts.ts';
import { type Lookup, useTexts } from '../../i18n/texts.ts';

const macSymbols: Readonly<Record<string, string>> = {
  Ctrl: '⌘',
  Shift: '⇧',
  Alt: '⌥',
  Delete: '⌫',
};

/** The keys of "Ctrl+Shift+B" one by one, as this machine's keyboard names them. */
export function formatShortcutKeys(keys: string, t: Lookup): readonly string[] {
  const names: Readonly<Record<string, string>> = {
    Click: t('shortcuts.keys.click'),
    Drag: t('shortcuts.keys.drag'),
    Arrows: '↑↓←→',
    ...(isMac && macSymbols),
  };
  return keys.split('+').map((key) => names[key] ?? key);
}

export function ShortcutKeys({ keys }: { readonly keys: string }) {
  const names = formatShortcutKeys(keys, useTexts());
  return (
    <span className="shortcut-keys" aria-label={names.join(' + ')}>
      {names.map((name, index) => (
        <Fragment key={name}>
          {index > 0 && '+'}
          <kbd>{name}</kbd>
        </Fragment>
      ))}
    </span>
  );
}
