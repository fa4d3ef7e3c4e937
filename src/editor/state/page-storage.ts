// The browser may refuse its storage or have no room left. Nothing that is kept there is needed
// to go on working, so a failure reads as a missing entry.

export function readStored(key: string): string | null {
  try {
    return localStorage.getItem(key);
  } catch {
    return null;
  }
}

/** Null removes the entry. */
export function writeStored(key: string, value: string | null): void {
  try {
    if (value === null) localStorage.removeItem(key);
    else localStorage.setItem(key, value);
  } catch {
    // The choice lasts until the page closes.
  }
}

/** Reads a stored JSON list; anything else is an empty one. */
export function parseStoredList(text: string | null): readonly unknown[] {
  try {
    const list: unknown = JSON.parse(text || '[]');
    return Array.isArray(list) ? list : [];
  } catch {
    return [];
  }
}
