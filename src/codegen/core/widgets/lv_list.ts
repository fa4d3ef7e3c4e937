import { notBuilt } from '../not-built.ts';

export const listContext = () => notBuilt('lv_list');

/** Styles the buttons and the texts that the list is made of. */
export function emitListItemStyles(): string[] {
  return notBuilt('styles of the items of lv_list');
}
