import { changedOnDisk } from '../../../bridge/project-operations.ts';
import type { HostLoss } from '../../../bridge/window-operations.ts';
import { type Lookup, type TextKey, useTexts, useUiLanguage } from '../../i18n/texts.ts';
import { useDesign } from '../../state/use-design.ts';
import { useShell } from '../shell-store.ts';

/** Why the project file is not what the page shows, and won't be until somebody does something. */
export interface SaveTrouble {
  readonly kind: 'host-lost' | 'changed-on-disk' | 'failed';
  /** A few words, to stand beside the project's name. */
  readonly words: string;
  /** What happened, and what helps. */
  readonly explanation: string;
}

export function useSaveTrouble(): SaveTrouble | undefined {
  const t = useTexts();
  const language = useUiLanguage();
  const hostLoss = useShell((state) => state.hostLoss);
  const copiedAt = useShell((state) => state.copiedAt);
  const isDirty = useDesign((state) => state.isProjectDirty);
  const error = useDesign((state) => state.saveError);
  if (hostLoss) {
    return {
      kind: 'host-lost',
      words: t(`saveTrouble.${hostLoss}`),
      explanation: isDirty
        ? whatIsKept(t, hostLoss, copiedAt, language)
        : t(`saveTrouble.${hostLoss}Saved`),
    };
  }
  if (error === changedOnDisk) {
    return {
      kind: 'changed-on-disk',
      words: t('saveTrouble.changedOnDisk'),
      explanation: t(isDirty ? 'saveTrouble.changedOnDiskHelp' : 'saveTrouble.changedOnDiskSaved'),
    };
  }
  if (error === null) return undefined;
  const reason = reasonOf(error);
  return {
    kind: 'failed',
    words: t('saveTrouble.notSaved', { reason: reason ? t(reason) : error }),
    explanation: t('saveTrouble.notSavedHelp', { reason: reason ? t(reason) : error }),
  };
}

function whatIsKept(
  t: Lookup,
  hostLoss: HostLoss,
  copiedAt: number | null,
  language: string,
): string {
  if (copiedAt === null) return t(`saveTrouble.${hostLoss}Unsaved`);
  const time = new Date(copiedAt).toLocaleTimeString(language);
  return t(`saveTrouble.${hostLoss}Copied`, { time });
}

/** The system's errors begin with their code. */
const reasonOf = (error: string): TextKey | undefined => reasons[error.split(':')[0] ?? ''];

const reasons: Readonly<Record<string, TextKey>> = {
  ENOSPC: 'saveTrouble.diskFull',
  EDQUOT: 'saveTrouble.diskFull',
  EACCES: 'saveTrouble.noPermission',
  EPERM: 'saveTrouble.noPermission',
  EROFS: 'saveTrouble.noPermission',
  ENOENT: 'saveTrouble.folderGone',
  EBUSY: 'saveTrouble.fileInUse',
};
