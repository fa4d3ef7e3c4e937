import type { ResourceFile } from '../../../bridge/image-operations.ts';
import { useDesign } from '../../state/use-design.ts';
import { type FilesView, ResourceFiles } from '../resource-files.tsx';
import { imageUsage } from '../use-usage.ts';
import { ImageTable } from './image-table.tsx';

export function ImageFiles({ view }: { readonly view: FilesView }) {
  const usage = useDesign(imageUsage);
  return (
    <ResourceFiles kind="image" view={view} usage={usage} nameOf={fileName} Table={ImageTable} />
  );
}

const fileName = ({ name }: ResourceFile) => name;
