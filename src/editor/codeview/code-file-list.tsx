/*
 * Draws the side list of the code view, which is either a folder tree or the hits of a search. The
 * files come from the generatedCode store, which the refresh button fills anew. The search text
 * and the closed folders are local state, so they last only as long as the list is mounted.
 * Choosing a file opens it as a tab through the design store, while choosing a hit goes through
 * showLines with the file and the line.
 */
import {
  ChevronDown,
  ChevronRight,
  FileCode2,
  FolderClosed,
  FolderOpen,
  ListCollapse,
  ListTree,
  RefreshCw,
} from 'lucide-react';
import { useDeferredValue, useMemo, useState } from 'react';
import { useStore } from 'zustand';
import { fileNameOf } from '../../base/file-name.ts';
import { toggled } from '../../base/lists.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { LongList } from '../controls/long-list.tsx';
import { Input } from '../controls/text-fields.tsx';
import { useTexts } from '../i18n/texts.ts';
import { design } from '../state/design-store.ts';
import { useDesign } from '../state/use-design.ts';
import { codeFolders, type CodeTreeRow, codeTreeRows, searchCodeFiles } from './code-tree.ts';
import { generatedCode, refreshCode, showLines } from './generated-code.ts';
import { useCodeProblem } from './use-code-problem.ts';

/** All files of the generated project, and the search in them. */
export function CodeFileList() {
  const t = useTexts();
  const files = useStore(generatedCode, (code) => code.files);
  const isLoading = useStore(generatedCode, (code) => code.isLoading);
  const [search, setSearch] = useState('');
  // Holds the closed folders, not the open ones. Folders that first appear after a refresh are
  // therefore open, and expanding everything takes just an empty set.
  const [closed, setClosed] = useState<ReadonlySet<string>>(new Set());
  // The field shows each key press at once, while the hits may follow a little later, so a search
  // through many files doesn't hold up typing. Blanks alone count as no search and leave the tree
  // in place.
  const query = useDeferredValue(search.trim());
  // Computed here and not in FileTree, so the rows outlive the time in which the hits replace the
  // tree.
  const rows = useMemo(() => codeTreeRows(files, closed), [files, closed]);
  const toggle = (path: string) => setClosed((paths) => toggled(paths, path));
  const hasFiles = files.length > 0;
  return (
    <div className="code-files">
      <div className="code-files-bar">
        <Input
          type="search"
          placeholder={t('codePreview.search.placeholder')}
          aria-label={t('codePreview.search.placeholder')}
          value={search}
          onChange={(event) => setSearch(event.target.value)}
        />
        <IconButton
          label={t('codePreview.expandAllFiles')}
          className="small"
          disabled={!hasFiles}
          onClick={() => setClosed(new Set())}
        >
          <ListTree size={14} />
        </IconButton>
        <IconButton
          label={t('codePreview.collapseAllFiles')}
          className="small"
          disabled={!hasFiles}
          onClick={() => setClosed(new Set(codeFolders(files)))}
        >
          <ListCollapse size={14} />
        </IconButton>
        <IconButton
          label={t('codePreview.refresh')}
          className="small"
          disabled={isLoading}
          onClick={() => void refreshCode()}
        >
          <RefreshCw className={isLoading ? 'spinning' : ''} size={14} />
        </IconButton>
      </div>
      {!hasFiles && <FilesMessage />}
      {hasFiles && query && <SearchHits query={query} />}
      {hasFiles && !query && <FileTree rows={rows} closed={closed} onToggle={toggle} />}
    </div>
  );
}

/**
 * Stands in for both the tree and the hits while there are no files.
 */
function FilesMessage() {
  const text = useCodeProblem();
  return <p className="code-files-note hint">{text}</p>;
}

/**
 * Files and folders share one height, as the list takes a single value for all its rows.
 */
const rowHeight = 22;

interface FileTreeProps {
  readonly rows: readonly CodeTreeRow[];
  readonly closed: ReadonlySet<string>;
  readonly onToggle: (path: string) => void;
}

/** Custom code may bring thousands of files. */
function FileTree({ rows, closed, onToggle }: FileTreeProps) {
  const activePath = useDesign((state) => state.codeTabs.activePath);
  return (
    <LongList
      count={rows.length}
      rowHeight={rowHeight}
      keyOf={(index) => rows[index]?.path ?? index}
    >
      {(index) => {
        const row = rows[index];
        // An index without a row draws nothing; keyOf falls back to the index itself in that case.
        if (!row) return null;
        const { path, name, depth, file } = row;
        const isClosed = closed.has(path);
        // Each level adds 12 pixels to the first 8, so a row at depth 2 starts at 32.
        const style = { paddingLeft: 8 + 12 * depth };
        // A row that carries a file is a button to open it; one without is a folder and only
        // folds.
        return file ? (
          <button
            type="button"
            className="code-file"
            style={style}
            aria-current={path === activePath}
            title={path}
            onClick={() => design.changeCodeTabs({ type: 'open', file })}
          >
            <FileCode2 size={14} />
            <span className="cut">{name}</span>
          </button>
        ) : (
          <button
            type="button"
            className="code-file folder"
            style={style}
            aria-expanded={!isClosed}
            onClick={() => onToggle(path)}
          >
            {isClosed ? <ChevronRight size={12} /> : <ChevronDown size={12} />}
            {isClosed ? <FolderClosed size={14} /> : <FolderOpen size={14} />}
            <span className="cut">{name}</span>
          </button>
        );
      }}
    </LongList>
  );
}

function SearchHits({ query }: { readonly query: string }) {
  const t = useTexts();
  const files = useStore(generatedCode, (code) => code.files);
  // Kept between renders, since the search goes through the files again only when they or the
  // query change.
  const found = useMemo(() => searchCodeFiles(files, query), [files, query]);
  if (found.length === 0) {
    return <p className="code-files-note hint">{t('codePreview.search.noMatch')}</p>;
  }
  // Line indexes count from 0. The number on the button adds 1, but showLines gets the index
  // unchanged.
  return (
    <div className="code-hits" tabIndex={-1}>
      {found.map(({ file, lines }) => (
        <section key={file.relativePath}>
          <h3 title={file.relativePath}>
            <FileCode2 size={14} />
            <span className="cut">{fileNameOf(file.relativePath)}</span>
            <small className="muted">({lines.length})</small>
          </h3>
          {lines.map(({ index, text }) => (
            <button
              key={index}
              type="button"
              title={text.trim()}
              onClick={() => showLines(file, index)}
            >
              <small className="muted">{index + 1}</small>
              <code className="cut">{fromHit(text.trim(), query)}</code>
            </button>
          ))}
        </section>
      ))}
    </div>
  );
}

/** Many lines are alike up to the end of the hit, and the list is too narrow for what comes then. */
function fromHit(line: string, query: string): string {
  // Where the hit ends, regardless of case. Searching "width" in "lv_obj_set_width(panel, 120);"
  // gives 11 + 5 = 16.
  const end = line.toLowerCase().indexOf(query.toLowerCase()) + query.length;
  // With an end of 16 the cut falls at 16 - 8 = 8, which leaves "…et_width(panel, 120);". A hit
  // that ends within the first 8 characters leaves the line whole.
  return end > keptChars ? `…${line.slice(end - keptChars)}` : line;
}

/**
 * Characters kept up to the end of the hit. It may stand below its user, because fromHit runs only
 * when hits are drawn.
 */
const keptChars = 8;
