/*
 * Lists the font files of a project under the names of their faces, each name written in its own
 * font. FontFiles supplies usage and names to ResourceFiles, which gets FontTable as the table to
 * draw. Each FontName asks useFontSample for a font family, which the samples cache makes by
 * fetching the needed letters from the host and registering them with the page. Until then the
 * name stands without that family.
 */
import { Type } from 'lucide-react';
import type { ResourceFile } from '../../../bridge/image-operations.ts';
import type { FontMeta } from '../../../model/resources/font-meta.ts';
import { fontFaceName, useFontMeta } from '../../controls/fonts/project-fonts.ts';
import { useTexts } from '../../i18n/texts.ts';
import { PageCache } from '../../preview/page-cache.ts';
import { useLoaded } from '../../preview/use-loaded.ts';
import { hostApi } from '../../state/host-api.ts';
import { useDesign } from '../../state/use-design.ts';
import { FileTable } from '../file-table.tsx';
import { useFolderWork } from '../folder-work.ts';
import { formatFileSize } from '../format-file-size.ts';
import { type FilesView, type FileTableProps, ResourceFiles } from '../resource-files.tsx';
import { SortHeaderButton } from '../table-head.tsx';
import { fontUsage } from '../use-usage.ts';

export function FontFiles({ view }: { readonly view: FilesView }) {
  const usage = useDesign(fontUsage);
  const meta = useFontMeta(useFolderWork().isBusy);
  return (
    <ResourceFiles
      kind="font"
      view={view}
      usage={usage}
      nameOf={(file) => fontFaceName(meta[file.relativePath]) || file.name}
      Table={FontTable}
    />
  );
}

/** The font files of the project, each written in itself. */
function FontTable(table: FileTableProps) {
  const t = useTexts();
  const meta = useFontMeta(table.allFiles);
  return (
    <FileTable
      table={table}
      label={t('resource.tabs.fonts')}
      texts="resource.font"
      icon={<Type size={14} />}
      widths={[360, 130, 110]}
      usedLabel={t('resource.font.colRefCount')}
      columns={[
        {
          key: 'size',
          width: 100,
          isResizable: true,
          header: <SortHeaderButton {...table} label={t('resource.font.colSize')} column="size" />,
        },
      ]}
      cellsOf={(file) => [
        <FontName file={file} meta={meta[file.relativePath]} />,
        <span className="muted">{formatFileSize(file.sizeBytes)}</span>,
      ]}
    />
  );
}

function FontName({ file, meta }: { readonly file: ResourceFile; readonly meta?: FontMeta }) {
  const t = useTexts();
  const faceName = fontFaceName(meta);
  // The face name gets the last extension of the file: a face "Open Sans" in "os.v2.ttf" is shown
  // as "Open Sans.ttf". Without a face name the file name is used as it is.
  const name = faceName ? faceName + (/\.[^.]*$/.exec(file.name)?.[0] ?? '') : file.name;
  // The sample is asked for the whole shown name, so the extension has its letters too.
  const fontFamily = useFontSample(file, name);
  return (
    <span className="resource-name" title={faceName ? `${name} (${file.name})` : file.name}>
      <Type size={14} className="muted" />
      <span className="cut font-sample" style={{ fontFamily }}>
        {name}
      </span>
      {meta?.origin === 'system' && (
        <small
          className="badge"
          title={t('resource.font.originSystemTooltip', { sourcePath: meta.sourcePath ?? '' })}
        >
          {t('resource.font.originSystem')}
        </small>
      )}
    </span>
  );
}

/** The family in which a text can be written as soon as the page has its letters from the font. */
function useFontSample(
  { absolutePath, mtimeMs }: Pick<ResourceFile, 'absolutePath' | 'mtimeMs'>,
  text: string,
): string | undefined {
  // The modification time is in the key so that a file replaced at the same path gets a new
  // sample. The text is in it because a sample is requested for just those characters.
  const key = JSON.stringify([absolutePath, mtimeMs, text]);
  return useLoaded(samples, [key], (name) => name).get(key);
}

/**
 * The type is written out because the loader refers to samples itself, and TypeScript can't infer
 * a type from its own initializer.
 */
const samples: PageCache<string> = new PageCache(async (key) => {
  // If the key already has a family, it is handed back, so no second face is added to the page for
  // it.
  const known = samples.peek(key);
  if (known) return known;
  // The time in the middle only serves to tell keys apart; the host is asked by path and
  // characters.
  const [filePath, , chars] = JSON.parse(key) as [string, number, string];
  const answer = await hostApi()?.fontGetDataUrl({ filePath, chars });
  if (!answer?.dataUrl) return undefined;
  // A family name of its own for each sample keeps two files with the same face name from being
  // drawn in each other's letters.
  const family = `font-sample-${++sampleCount}`;
  const face = new FontFace(family, `url(${answer.dataUrl})`);
  // The face is loaded before the family is returned, so a name is set in it only once its letters
  // are there.
  document.fonts.add(await face.load());
  return family;
});

let sampleCount = 0;
