import { useMemo, useState } from 'react';
import type { FileDiffEntry } from '../../bridge/codegen-operations.ts';
import { lineChangeCounts } from '../../model/code/line-diff.ts';
import { ResizablePane } from '../controls/resizable-pane.tsx';
import { FileDiffPane } from './file-diff-pane.tsx';

export interface DiffFileSplitViewProps {
  readonly files: readonly FileDiffEntry[];
  /** The first file while none of that path is there. */
  readonly selected?: string;
  readonly onSelect: (path: string) => void;
}

/** The changed files, and the comparison of one of them. */
export function DiffFileSplitView({ files, selected, onSelect }: DiffFileSplitViewProps) {
  const [listWidth, setListWidth] = useState(200);
  const current = files.find(({ relativePath }) => relativePath === selected) ?? files[0];
  return (
    <div className="diff-split">
      <ResizablePane sash="right" size={listWidth} onResize={setListWidth}>
        <ChangedFileList files={files} current={current} onSelect={onSelect} />
      </ResizablePane>
      {current && <FileDiffPane key={current.relativePath} file={current} />}
    </div>
  );
}

const diffStatusBadges = { created: 'A', updated: 'M', removed: 'D' } as const;

interface ChangedFileListProps extends Pick<DiffFileSplitViewProps, 'files' | 'onSelect'> {
  readonly current?: FileDiffEntry;
}

function ChangedFileList({ files, current, onSelect }: ChangedFileListProps) {
  const counts = useMemo(
    () =>
      files.map(({ omitted, oldContent = '', newContent = '' }) =>
        omitted ? undefined : lineChangeCounts(oldContent, newContent),
      ),
    [files],
  );
  return (
    <div className="diff-files">
      {files.map((file, index) => {
        const { relativePath: path, status } = file;
        const nameStart = path.lastIndexOf('/') + 1;
        const count = counts[index];
        return (
          <button
            key={path}
            type="button"
            title={path}
            aria-current={file === current}
            onClick={() => onSelect(path)}
          >
            <span className={`diff-badge ${status}`}>{diffStatusBadges[status]}</span>
            <span className="diff-name cut">{path.slice(nameStart)}</span>
            <span className="cut muted">{path.slice(0, nameStart)}</span>
            {count && (
              <small>
                <span className="added">+{count.added}</span>{' '}
                <span className="removed">-{count.removed}</span>
              </small>
            )}
          </button>
        );
      })}
    </div>
  );
}
