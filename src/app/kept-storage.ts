import type { WindowOperations } from '../bridge/window-operations.ts';

/**
 * The browser ties the page's storage to the port of the server, which can change from one start
 * to the next. So the copy of the host counts. It has come with the page.
 */
export function restoreStorage(): void {
  const kept = document.querySelector('#kept-storage')?.textContent || '{}';
  const entries = JSON.parse(kept) as Record<string, string>;
  if (Object.keys(entries).length === 0) return;
  localStorage.clear();
  Object.assign(localStorage, entries);
}

/** The host hears of every change. */
export function keepStorage(host: WindowOperations): void {
  const keep = () => host.keepPageStorage({ ...localStorage });
  const { setItem, removeItem } = Storage.prototype;
  // The browser itself tells other pages only.
  Storage.prototype.setItem = function (key, value) {
    setItem.call(this, key, value);
    keep();
  };
  Storage.prototype.removeItem = function (key) {
    removeItem.call(this, key);
    keep();
  };
}
