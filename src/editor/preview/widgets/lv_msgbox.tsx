/*
 * Draws a message box with the component that fits the LVGL version's profile. Both components get
 * the same content, worked out from the look.
 */
import { type LvglProfileId, profileIdOf } from '../../../model/lvgl/versions.ts';
import type { PreviewProps } from '../widget-look.ts';
import { MessageBox8 } from './message-box-8.tsx';
import { MessageBox9 } from './message-box-9.tsx';
import { messageBoxContent } from './message-box-content.ts';

export function MessageBoxPreview({ look }: PreviewProps) {
  const MessageBox = messageBoxes[profileIdOf(look.context.versionId)];
  return <MessageBox look={look} {...messageBoxContent(look)} />;
}

/**
 * The record type demands a component for each profile.
 */
const messageBoxes: Readonly<Record<LvglProfileId, typeof MessageBox8>> = {
  v8: MessageBox8,
  v9: MessageBox9,
};
