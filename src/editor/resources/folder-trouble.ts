import type { HostFailure } from '../../bridge/host-result.ts';
import type { OutsideProject } from '../../bridge/image-operations.ts';
import { t } from '../i18n/texts.ts';

/** Why a folder can't be read, or nothing be put there. */
export const folderTrouble = (failure: HostFailure | OutsideProject): string | undefined =>
  'outsidePath' in failure
    ? t('resource.outsideLink', { path: failure.outsidePath })
    : failure.error;
