import { notBuilt } from '../not-built.ts';

export const menuContext = () => notBuilt('lv_menu');

/** Styles the title, the boxes of the items and their texts. */
export function emitMenuPartStyles(): string[] {
  return notBuilt('styles of the parts of lv_menu');
}
