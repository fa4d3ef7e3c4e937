/** The folder of a screen below generated/screens. */
export function screenDir(screenName: string): string {
  return screenName.replaceAll('_', '');
}
