import { fontFaceName, useFontMeta } from '../../controls/fonts/project-fonts.ts';
import { useDesign } from '../../state/use-design.ts';
import type { FolderWork } from '../folder-work.ts';
import { ResourceFiles } from '../resource-files.tsx';
import { fontUsage } from '../use-usage.ts';
import { FontTable } from './font-table.tsx';

export function FontFiles({ work }: { readonly work: FolderWork }) {
  const usage = useDesign(fontUsage);
  const meta = useFontMeta(work.isBusy);
  return (
    <ResourceFiles
      kind="font"
      work={work}
      usage={usage}
      nameOf={(file) => fontFaceName(meta[file.relativePath]) || file.name}
      Table={FontTable}
    />
  );
}
