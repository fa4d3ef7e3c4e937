/** The texts and byte arrays in a message, however deep they lie. */
export function largePartsOf(message: unknown): readonly (string | Uint8Array)[] {
  if (typeof message === 'string' || message instanceof Uint8Array) return [message];
  if (typeof message !== 'object' || message === null) return [];
  return Object.values(message).flatMap(largePartsOf);
}

/** What can go to another thread without being copied. The sender loses it. */
export function transferablesOf(message: unknown): readonly ArrayBuffer[] {
  const buffers = largePartsOf(message).flatMap((part) => {
    // Small arrays of Node lie in a buffer that they share with others.
    const isWhole = part instanceof Uint8Array && part.byteLength === part.buffer.byteLength;
    return isWhole && part.buffer instanceof ArrayBuffer ? [part.buffer] : [];
  });
  return [...new Set(buffers)];
}
