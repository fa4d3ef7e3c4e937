/** Keeps the browser from treating the editor's window as one of its own. */
export function dropBrowserHabits(): void {
  refuseTranslation();
  addEventListener('keydown', (event) => {
    if (isBrowserShortcut(event)) event.preventDefault();
  });
  addEventListener('wheel', keepZoom, { passive: false });
  addEventListener('contextmenu', (event) => {
    if (!isTextField(event.target)) event.preventDefault();
  });
}

/** The editor has its own languages. The browser would offer another. */
function refuseTranslation(): void {
  const meta = document.createElement('meta');
  meta.name = 'google';
  meta.content = 'notranslate';
  document.head.append(meta);
}

/** Prints, reloads, searches, zooms, opens windows. F12 stays, and so does what edits text. */
function isBrowserShortcut({ key, ctrlKey, metaKey, shiftKey }: KeyboardEvent): boolean {
  const isLetterShortcut = (ctrlKey || metaKey) && key.length === 1;
  // Opens the menu of what has the focus.
  if (shiftKey && key === 'F10') return false;
  return isLetterShortcut ? !/[acvxyz]/i.test(key) : /^F(\d|10|11)$/.test(key);
}

/** The browser would enlarge the whole page. */
function keepZoom(event: WheelEvent): void {
  if (event.ctrlKey) event.preventDefault();
}

const isTextField = (target: EventTarget | null): boolean =>
  target instanceof Element && target.closest('input, textarea, [contenteditable]') !== null;
