/*
 * Asks in the user's language whether the build cache may go, and answers true only for the first
 * button.
 */
import type { UiLanguage } from '../../../bridge/app-operations.ts';
import type { Dialogs } from '../../../platform/dialogs/dialogs.ts';

export async function confirmCleanBuildCache(
  dialogs: Dialogs,
  language: UiLanguage,
): Promise<boolean> {
  // Index 1 is Cancel, both as the default and as the way out, so confirming takes a deliberate
  // choice.
  const button = await dialogs.ask({ ...texts[language], defaultButton: 1, cancelButton: 1 });
  return button === 0;
}

/**
 * The buttons must keep this order in each language, as the answer is read by index. The folders
 * named here repeat the list in clean-build-cache.ts.
 */
const texts = {
  'en-US': {
    title: 'Clean Build Cache',
    message: 'Delete the build cache of this project?',
    detail: `The following folders will be deleted:
  - simulator/build/
  - simulator/.kz54/preview/build/

generated/, custom/, resources and the project file are not touched.
The next build or preview reconfigures and recompiles the project sources, so it takes longer once.`,
    buttons: ['Clean', 'Cancel'],
  },
  'zh-CN': {
    title: '清理编译缓存',
    message: '确定要清理当前工程的编译缓存吗？',
    detail: `将删除以下目录：
  - simulator/build/
  - simulator/.kz54/preview/build/

不会改动 generated/、custom/、资源文件和工程文件。
下次编译或预览会重新配置并重编工程源码，因此会多花一次时间。`,
    buttons: ['清理', '取消'],
  },
} satisfies Record<UiLanguage, object>;
