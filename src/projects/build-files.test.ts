import { expect, test } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { aProject, aScreen } from '../testing/records.ts';
import { scaffoldOptionsOf } from './build-files.ts';

test('missing build files are made of a project whose records are whole', () => {
  const screen = { ...aScreen(), timers: [{ id: 'tick' }] };
  const damaged = { ...aProject(), lvglVersion: '9.6.0', screens: [screen] };
  const options = scaffoldOptionsOf(damaged as unknown as ProjectDocument);
  expect(options).toMatchObject({
    lvglVersion: 'v9.6.0',
    projectData: { screens: [{ timers: [{ id: 'tick', varName: expect.any(String) }] }] },
  });
});
