import type { Lookup } from '../../../i18n/texts.ts';

/** What the user can do something with. Any other error stands as the host told it. */
export function openErrorDetail(message: string, t: Lookup): string {
  const [, line] = /^invalid-json: merge conflict in line (\d+)$/.exec(message) ?? [];
  if (line) return t('projectOpenErrorDialog.mergeConflict', { line });
  if (message.startsWith(notJson)) {
    const parserMessage = message.slice(notJson.length).trim();
    return `${t('projectOpenErrorDialog.invalidJson')}\n${parserMessage}`;
  }
  if (message === 'invalid-project: not-object') return t('projectOpenErrorDialog.notObject');
  if (message === 'invalid-project: not-project') return t('projectOpenErrorDialog.notProject');
  return message;
}

const notJson = 'invalid-json:';
