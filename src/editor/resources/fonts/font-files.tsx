import { fontFaceName, useFontMeta } from '../../controls/fonts/project-fonts.ts';
import { useDesign } from '../../state/use-design.ts';
import { useFolderWork } from '../folder-work.ts';
import { type FilesView, ResourceFiles } from '../resource-files.tsx';
import { fontUsage } from '../use-usage.ts';
import { FontTable } from './font-table.tsx';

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
