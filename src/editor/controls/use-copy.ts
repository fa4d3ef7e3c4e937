import { useEffect, useState } from 'react';

/** Writes texts to the clipboard and says for a moment which of them was the last. */
export function useCopy<Name extends string>(shownMs = 1500) {
  const [copied, setCopied] = useState<{ readonly name: Name }>();
  useEffect(() => {
    if (!copied) return;
    const timer = setTimeout(() => setCopied(undefined), shownMs);
    return () => clearTimeout(timer);
  }, [copied, shownMs]);
  const copy = (name: Name, text: string) =>
    navigator.clipboard.writeText(text).then(
      () => setCopied({ name }),
      // Without the mark the user sees that nothing was copied.
      () => {},
    );
  return { copied: copied?.name, copy };
}
