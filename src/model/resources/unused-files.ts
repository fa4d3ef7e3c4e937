import { ownValue } from '../../base/own-value.ts';
import type { ProjectDocument } from '../project/project-document.ts';
import type { ImageSettingsMap } from './image-settings.ts';
import { relativeImagePath } from './relative-image-path.ts';

/**
 * The files that can be deleted. Any text of the project may name one: a wrong guess would only
 * keep a file, while a forgotten field would cost the user an image.
 */
export function unusedFiles(
  paths: readonly string[],
  project: ProjectDocument,
  imageSettings: ImageSettingsMap = {},
): readonly string[] {
  // These list the files without using them.
  const using = { ...project, assets: undefined, macros: undefined };
  const texts = new Set<string>();
  collectTexts(using, texts);
  return paths.filter(
    (path) => !texts.has(comparable(path)) && !ownValue(imageSettings, path)?.referenceName?.trim(),
  );
}

function collectTexts(value: unknown, texts: Set<string>): void {
  if (typeof value === 'string') texts.add(comparable(value));
  else if (typeof value === 'object' && value !== null) {
    for (const inner of Object.values(value)) collectTexts(inner, texts);
  }
}

/** Windows finds a file whatever the case of its name. */
const comparable = (text: string) => relativeImagePath(text.trim()).toLowerCase();
