import { createContext, use } from 'react';
import type { StylePatch } from './style-edits.ts';
import type { StyleView } from './style-view.ts';

/** What the rows of a style editor show and change: one part of a widget in one state. */
export interface StyleEditing {
  readonly view: StyleView;
  /** Sets values and takes others away, in one undo step. */
  readonly write: (values: StylePatch, without?: readonly string[]) => void;
  readonly reset: (keys: readonly string[]) => void;
  /** Whether a reset of one of them changes anything. */
  readonly isOverridden: (keys: readonly string[]) => boolean;
  /** Shows values on the canvas until `endPreview`. */
  readonly preview: (values: StylePatch) => void;
  readonly endPreview: () => void;
  /** What a reset button says; absent for the usual text. */
  readonly resetTitle?: string;
}

export const StyleEditingContext = createContext<StyleEditing | undefined>(undefined);

export function useStyleEditing(): StyleEditing {
  const editing = use(StyleEditingContext);
  if (!editing) throw new Error('a style row stands outside of a style editor');
  return editing;
}
