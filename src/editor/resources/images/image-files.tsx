import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { useDesign } from '../../state/use-design.ts';
import type { FolderWork } from '../folder-work.ts';
import { ResourceFiles } from '../resource-files.tsx';
import { imageUsage } from '../use-usage.ts';
import { ImageTable } from './image-table.tsx';

export function ImageFiles({ work }: { readonly work: FolderWork }) {
  const usage = useDesign(imageUsage);
  return (
    <ResourceFiles kind="image" work={work} usage={usage} nameOf={fileName} Table={ImageTable} />
  );
}

const fileName = ({ name }: ResourceFile) => name;
