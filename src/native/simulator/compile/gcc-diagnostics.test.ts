/*
 * Feeds sample compiler and linker output to the three parsers and checks what each makes of it:
 * diagnostics with a place, a log level for one line, and the file that the linker couldn't write.
 */
import { expect, test } from 'vitest';
import { findLockedOutputFile, levelOfLine, parseGccDiagnostics } from './gcc-diagnostics.ts';

test('only messages with a place in a file are diagnostics', () => {
  const output = [
    "C:/demo/x.c: In function 'ui_init':",
    "C:/demo/x.c:3:5: warning: unused variable 'x' [-Wunused-variable]",
    "C:/demo/x.c:7:11: error: expected ';' before '}' token: here\r",
    '    7 |   return 0',
    'C:/demo/x.c:1:10: fatal error: logo.h: No such file or directory',
    'collect2.exe: error: ld returned 1 exit status',
  ].join('\n');
  // Three of the six lines count. The \r is trimmed, a fatal error is a plain error, and a message
  // keeps the colons of its own.
  expect(parseGccDiagnostics(output)).toEqual([
    {
      file: 'C:/demo/x.c',
      line: 3,
      column: 5,
      type: 'warning',
      message: "unused variable 'x' [-Wunused-variable]",
    },
    {
      file: 'C:/demo/x.c',
      line: 7,
      column: 11,
      type: 'error',
      message: "expected ';' before '}' token: here",
    },
    {
      file: 'C:/demo/x.c',
      line: 1,
      column: 10,
      type: 'error',
      message: 'logo.h: No such file or directory',
    },
  ]);
});

// In the last row the underscore of lv_error belongs to the word, so \b finds no edge before
// "error". "0 warnings" lacks the colon.
test.each([
  ['x.c:1:10: fatal error: lvgl.h: No such file or directory', 'error'],
  ['x.c:3:5: Warning: unused variable', 'warn'],
  ['0 warnings', 'info'],
  ['[3/9] Building C object lv_error.c.obj', 'info'],
])('the line "%s" is shown as %s', (line, level) => {
  expect(levelOfLine(line)).toBe(level);
});

// The colon after the drive letter stays, as no blank follows it; the one after the name is
// dropped.
test.each([
  ['ld.exe: cannot open output file simulator.exe: Permission denied', 'simulator.exe'],
  [
    'ld: cannot open output file C:\\demo\\simulator.exe: text file busy',
    'C:\\demo\\simulator.exe',
  ],
  ['ld: cannot open output file simulator.exe: No such file or directory', undefined],
])('"%s" names the locked file %s', (output, file) => {
  expect(findLockedOutputFile(output)).toBe(file);
});
