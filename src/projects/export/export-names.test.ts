import { expect, test } from 'vitest';
import { sanitizeFolderName, sanitizeZipFileName } from './export-names.ts';

test.each([
  ['Demo', 'Demo.zip', 'Demo'],
  ['Demo.', 'Demo..zip', 'Demo'],
  ['out.ZIP', 'out.ZIP', 'out.ZIP'],
  ['a/b: "c"\n', 'a_b_ _c__.zip', 'a_b_ _c__'],
  ['   ', 'project.zip', 'project'],
  ['..', '...zip', 'project'],
])('the project %j goes to the archive %j or the folder %j', (name, archive, folder) => {
  expect([sanitizeZipFileName(name), sanitizeFolderName(name)]).toEqual([archive, folder]);
});
