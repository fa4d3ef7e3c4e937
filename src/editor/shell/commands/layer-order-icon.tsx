/**
 * Draws a 17 by 17 icon for the order of layers. The direction picks the x positions: forward puts
 * the filled square upper left at x 2, backward upper right at x 8, and it is painted last, so it
 * covers the outlined one.
 */
const offsets = { forward: { filled: 2, outlined: 8 }, backward: { filled: 8, outlined: 2 } };

/** Two overlapping squares, the moved one filled. */
export function LayerOrderIcon({ direction }: { readonly direction: 'forward' | 'backward' }) {
  const { filled, outlined } = offsets[direction];
  return (
    <svg width={17} height={17} stroke="currentColor" aria-hidden>
      <rect x={outlined} y={8} width={7} height={7} fill="none" />
      <rect x={filled} y={2} width={7} height={7} fill="currentColor" />
    </svg>
  );
}
