import type { HostResult } from './host-result.ts';
import type { Kinds, Unsubscribe } from './operation.ts';

export type UiLanguage = 'zh-CN' | 'en-US';

export interface AppOperations {
  /** Listens to the host event that bears the given name. */
  onMenuEvent(eventName: string, listener: (payload?: unknown) => void): Unsubscribe;
  changeLanguage(language: UiLanguage): void;
  getSystemLanguage(): Promise<UiLanguage>;
  /** The project file given at launch or by a second start; once, then null. */
  takeLaunchFile(): Promise<string | null>;
  onOpenFile(listener: (filePath: string) => void): Unsubscribe;
  minimizeWindow(): void;
  /** Toggles between maximised and restored. */
  maximizeWindow(): void;
  /** The host answers with the close request event. */
  closeWindow(): void;
  forceCloseWindow(): void;
  isMaximized(): Promise<boolean>;
  onCloseRequested(listener: () => void): Unsubscribe;
  onMaximizedChanged(listener: (maximized: boolean) => void): Unsubscribe;
  selectFolder(): Promise<string | null>;
  clipboardEditAction(action: 'copy' | 'cut' | 'paste' | 'select-all'): Promise<HostResult>;
  clearLog(): Promise<HostResult>;
  /** The whole file as a data URL. */
  imageGetThumbnail(filePath: string): Promise<string | null>;
}

export const appOperations: Kinds<AppOperations> = {
  onMenuEvent: 'subscription',
  changeLanguage: 'notice',
  getSystemLanguage: 'request',
  takeLaunchFile: 'request',
  onOpenFile: 'subscription',
  minimizeWindow: 'notice',
  maximizeWindow: 'notice',
  closeWindow: 'notice',
  forceCloseWindow: 'notice',
  isMaximized: 'request',
  onCloseRequested: 'subscription',
  onMaximizedChanged: 'subscription',
  selectFolder: 'request',
  clipboardEditAction: 'request',
  clearLog: 'request',
  imageGetThumbnail: 'request',
};
