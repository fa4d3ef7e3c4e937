import { expect, test } from 'vitest';
import { codeFolders, codeTreeRows, searchCodeFiles } from './code-tree.ts';

const files = [
  'generated/ui_init.c',
  'generated/screens/main/main.c',
  'custom/gui_app.c',
  'generated/screens/page_10/page_10.c',
  'generated/screens/page_9/page_9.c',
  'readme.txt',
].map((relativePath) => ({ relativePath, content: `// ${relativePath}\nint x;\n` }));

const drawn = (closed?: string[]) =>
  codeTreeRows(files, new Set(closed)).map(
    ({ name, depth, file }) => `${'  '.repeat(depth)}${name}${file ? '' : '/'}`,
  );

test('folders come before files, page_9 before page_10', () => {
  expect(drawn()).toEqual([
    'custom/',
    '  gui_app.c',
    'generated/',
    '  screens/',
    '    main/',
    '      main.c',
    '    page_9/',
    '      page_9.c',
    '    page_10/',
    '      page_10.c',
    '  ui_init.c',
    'readme.txt',
  ]);
});

test('a closed folder hides all that is in it', () => {
  expect(drawn(['generated/screens', 'custom'])).toEqual([
    'custom/',
    'generated/',
    '  screens/',
    '  ui_init.c',
    'readme.txt',
  ]);
  expect(drawn([...codeFolders(files)])).toEqual(['custom/', 'generated/', 'readme.txt']);
});

test('the search finds lines in the order of the tree and ends after 200', () => {
  const [first] = searchCodeFiles(files, 'CUSTOM');
  expect(first?.file.relativePath).toBe('custom/gui_app.c');
  expect(first?.lines).toEqual([{ index: 0, text: '// custom/gui_app.c' }]);
  const many = [0, 1].map((name) => ({ relativePath: `${name}.c`, content: 'x\r\n'.repeat(150) }));
  expect(searchCodeFiles(many, 'x').map(({ lines }) => lines.length)).toEqual([150, 50]);
});
