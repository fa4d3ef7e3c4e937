import { hydrateRoot } from 'react-dom/client';
import { keepFocusInLists } from '../controls/keep-focus.ts';
import { initUiLanguage } from '../i18n/texts.ts';
import { hostApi } from '../state/host-api.ts';
import { AppErrorBoundary } from './app-error-boundary.tsx';
import { EditorApp } from './editor-app.tsx';

/** Brings the page to life, which has come with its first picture. */
export function startEditorPage(): void {
  initUiLanguage({ storage: localStorage, root: document.documentElement, api: hostApi() });
  document.addEventListener('wheel', keepFocusedNumber, { passive: true });
  document.addEventListener('pointerdown', dropSelectedText);
  keepFocusInLists();
  const root = document.querySelector('#root') ?? document.body;
  hydrateRoot(
    root,
    <AppErrorBoundary>
      <EditorApp onAlive={() => root.removeAttribute('inert')} />
    </AppErrorBoundary>,
  );
}

/** The browser would change the number in place of scrolling the panel. */
function keepFocusedNumber({ target }: WheelEvent): void {
  const isNumber = target instanceof HTMLInputElement && target.type === 'number';
  if (isNumber && target === document.activeElement) target.blur();
}

/** The browser keeps it when no text is pressed. Ctrl+C would go on copying it, not the widget. */
function dropSelectedText({ target, button }: PointerEvent): void {
  const isText = target instanceof Element && getComputedStyle(target).userSelect !== 'none';
  if (button === 0 && !isText) getSelection()?.removeAllRanges();
}
