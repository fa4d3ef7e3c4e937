import type { WindowOperations } from '../bridge/window-operations.ts';

/**
 * The browser ties the page's storage to the port of the server, which can change from one start
 * to the next. So the copy of the host counts, and hears of every change.
 */
export async function keepStorage(host: WindowOperations): Promise<void> {
  const kept = await host.readPageStorage();
  if (Object.keys(kept).length > 0) {
    localStorage.clear();
    Object.assign(localStorage, kept);
  }
  onStorageChanged(() => host.keepPageStorage({ ...localStorage }));
}

/** The browser tells other pages only. */
function onStorageChanged(listener: () => void): void {
  const { setItem, removeItem } = Storage.prototype;
  Storage.prototype.setItem = function (key, value) {
    setItem.call(this, key, value);
    listener();
  };
  Storage.prototype.removeItem = function (key) {
    removeItem.call(this, key);
    listener();
  };
}
