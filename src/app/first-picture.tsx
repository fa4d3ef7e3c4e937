import { renderToString } from 'react-dom/server';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { initUiLanguage } from '../editor/i18n/texts.ts';
import { EditorApp } from '../editor/shell/editor-app.tsx';

/** What the page shows before it knows anything but its language, as HTML. */
export function firstPicture(language: UiLanguage): string {
  initUiLanguage({ storage: { getItem: () => language, setItem: () => {} }, root: { lang: '' } });
  return renderToString(<EditorApp />);
}
