import { expect, test } from 'vitest';
import { tFor } from '../../../i18n/texts.ts';
import { openErrorDetail } from './open-error-detail.ts';

test.each([
  [
    'invalid-json: Unexpected end of JSON input',
    'The file is not valid JSON (it may be corrupted or truncated).\nUnexpected end of JSON input',
  ],
  [
    'invalid-json: merge conflict in line 12',
    'Two people have changed the same part of the project, and Git could not merge it. Settle the conflict in line 12 with a text editor or a merge tool.',
  ],
  [
    'invalid-project: not-object',
    'The file content is not project data (the root is not an object).',
  ],
  [
    'invalid-project: not-project',
    'The file is not a Tarnwick project (no screens, display or project info).',
  ],
  ["EACCES: permission denied, open '/a.kzlvgl'", "EACCES: permission denied, open '/a.kzlvgl'"],
])('the error "%s" is shown as "%s"', (message, detail) => {
  expect(openErrorDetail(message, tFor('en-US'))).toBe(detail);
});
