import { limitedTo } from '../../base/limited.ts';
import type { ExampleManifestEntry } from '../../bridge/example-operations.ts';
import type { HostResult } from '../../bridge/host-result.ts';
import { visibleLvglVersions } from '../../model/lvgl/versions.ts';
import { t } from '../i18n/texts.ts';
import { askHost, host } from '../state/ask-host.ts';
import { designStore } from '../state/design-store.ts';
import { toLocalTemplateValue, type WizardPreset } from './new-project-form.ts';

/**
 * The examples for LVGL versions that can be chosen. Throws with the reason when there is no list.
 */
export async function loadExamples(): Promise<readonly ExampleManifestEntry[]> {
  const answer = await host().exampleList();
  if (!answer.success) throw new Error(answer.error);
  return answer.examples.filter((example) =>
    visibleLvglVersions.some(({ id }) => id === example.lvglVersion),
  );
}

// Each answer carries a whole picture.
const fourAtATime = limitedTo(4);

/** Asks for nothing when its turn comes too late. */
export function loadExamplePicture(
  example: ExampleManifestEntry,
  isWanted: () => boolean,
): Promise<string | undefined> {
  return fourAtATime(async () => (isWanted() ? findPicture(example) : undefined));
}

async function findPicture({ id, screenshot }: ExampleManifestEntry): Promise<string | undefined> {
  if (!screenshot) return undefined;
  const answer = await host().exampleGetScreenshot({ id });
  return answer.success ? answer.dataUrl : undefined;
}

/** Has the host unpack the example, so that the wizard can start with it. */
export async function unpackExample(
  example: ExampleManifestEntry,
): Promise<HostResult<{ readonly preset: WizardPreset }>> {
  const { id, lvglVersion, nameKey, descKey } = example;
  const { projectSwitchToken } = designStore.getState();
  const answer = await askHost((api) => api.exampleExtract({ id }));
  if (!answer.success) return answer;
  const screenshot = await findPicture(example).catch(() => undefined);
  // With the project, whatever asked for the example has gone.
  if (designStore.getState().projectSwitchToken !== projectSwitchToken) {
    return { success: false, error: t('welcome.exampleOvertaken') };
  }
  const form = {
    lvglVersion,
    appTemplate: toLocalTemplateValue(answer.projectFilePath),
    localTemplateName: t(nameKey, { defaultValue: id }),
    localTemplateDescription: t(descKey, { defaultValue: '' }),
    localTemplateScreenshot: screenshot,
  };
  return { success: true, preset: { form, temporaryFolder: answer.projectPath } };
}
