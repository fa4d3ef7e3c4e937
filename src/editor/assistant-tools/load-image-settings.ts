import type { ImageSettingsMap } from '../../model/resources/image-settings.ts';
import { host } from '../state/ask-host.ts';
import { projectDirOf } from '../state/project-paths.ts';

/**
 * The image settings from the file that lies beside the images. Nothing when the host can't read
 * it.
 */
export async function loadImageSettings(
  projectFilePath: string,
): Promise<ImageSettingsMap | undefined> {
  const answer = await host().imageGetSettings({ projectDir: projectDirOf(projectFilePath) });
  return answer.success ? answer.settings : undefined;
}
