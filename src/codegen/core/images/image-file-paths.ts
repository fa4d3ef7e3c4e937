import type { GeneratedFile } from '../../../bridge/codegen-operations.ts';
import { replaceFileImageReferences } from '../../../resources/images/storage/file-image-references.ts';
import type { ConvertedImages } from '../build-context.ts';
import { toCStringLiteral } from '../c/c-text.ts';

/** Has the generated code name images by their file where they aren't compiled in. */
export function withImageFilePaths(
  files: readonly GeneratedFile[],
  { filePathBySymbol }: ConvertedImages,
): readonly GeneratedFile[] {
  return files.map((file) => {
    const { relativePath, content } = file;
    if (!/^generated\/(?!image\/).*\.c$/.test(relativePath)) return file;
    const named = replaceFileImageReferences(content, filePathBySymbol, toCStringLiteral);
    return { ...file, content: named };
  });
}
