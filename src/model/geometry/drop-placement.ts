export type DropPlacement = 'before' | 'inside' | 'after';

/** Where a drop on a row of the widget tree puts the dragged widget. */
export function dropPlacement(
  isContainer: boolean,
  row: { readonly top: number; readonly height: number },
  pointerY: number,
): DropPlacement {
  const share = row.height === 0 ? 0.5 : (pointerY - row.top) / row.height;
  if (isContainer && share > 0.3 && share < 0.7) return 'inside';
  return share < 0.5 ? 'before' : 'after';
}
