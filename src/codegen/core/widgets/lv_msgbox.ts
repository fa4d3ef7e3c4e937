import { notBuilt } from '../not-built.ts';

export const messageBoxContext = () => notBuilt('lv_msgbox');

/** Styles the title, the text and the buttons, as far as the message box has them. */
export function emitMsgboxPartStyles(): string[] {
  return notBuilt('styles of the parts of lv_msgbox');
}
