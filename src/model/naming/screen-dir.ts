/** The folder of a screen below generated/screens. */
export function screenDir(screenName: string): string {
  return screenName.replaceAll('_', '');
}

/** One key for all screens whose code would lie in one folder: Windows ignores case. */
export const screenDirKey = (screenName: string): string => screenDir(screenName).toLowerCase();
