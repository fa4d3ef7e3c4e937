/*
 * Shows the texts of an example in the current language; a name without a translation falls back
 * to the id, a description without one to an empty text.
 */
import type { ExampleManifestEntry } from '../../bridge/example-operations.ts';
import { useTexts } from '../i18n/texts.ts';
import './example-texts.css';

/** Name, LVGL version and description. */
export function ExampleTexts({ example }: { readonly example: ExampleManifestEntry }) {
  const t = useTexts();
  const { id, nameKey, descKey, lvglVersion } = example;
  return (
    <>
      <span className="example-name">
        <strong className="cut">{t(nameKey, { defaultValue: id })}</strong>
        <span className="muted">{lvglVersion}</span>
      </span>
      <span className="example-description muted">{t(descKey, { defaultValue: '' })}</span>
    </>
  );
}
