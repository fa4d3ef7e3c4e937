/*
 * Holds the example projects to a standard: each one is opened by its id and must come through the
 * lint rules, the validation checks and the repair with nothing found. A second test adds up the
 * sizes on disk below the examples folder.
 */
import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { lintDesign } from '../design-kit/checks/lint/lint.ts';
import { lintRuleIds } from '../design-kit/checks/lint/lint-finding.ts';
import { validationCheckIds } from '../design-kit/checks/validation/found-issue.ts';
import { validateProjectForTools } from '../design-kit/checks/validation/validate-project.ts';
import { tFor, uiLanguages } from '../editor/i18n/texts.ts';
import { repairProject } from '../model/project/repair-project.ts';
import { exampleIds, openExample } from '../testing/open-example.ts';

test.each(exampleIds)('there is nothing to say against the design of %s', (id) => {
  const { project } = openExample(id);
  const homeId = project.screens[0]?.id ?? '';
  const all = { maxIssues: 100 };
  const rules = new Set(lintRuleIds);
  expect(lintDesign(project, homeId, { rules, ...all }).issues).toEqual([]);
  const checks = new Set(validationCheckIds);
  expect(validateProjectForTools(project, { checks, ...all }).issues).toEqual([]);

  // An empty array in toMatchObject matches an empty array alone, so a single repair fails the
  // test.
  expect(repairProject(project)).toMatchObject({ ok: true, repairs: [] });
  // A new project takes none of them over.
  const { components, timers, macros, storageMedia } = project;
  // A list that is missing counts the same as an empty one.
  expect([components, timers, macros, storageMedia].every((list) => !list?.length)).toBe(true);
  for (const language of uiLanguages) {
    const nameKey = `welcome.examples.${id}.name`;
    expect(tFor(language)(nameKey, { defaultValue: '' })).not.toBe('');
  }
});

test('all examples together are small enough to be cloned by everybody', () => {
  // The path is relative, so the tests must run from the folder that contains examples.
  const files = readdirSync('examples', { recursive: true, encoding: 'utf8' });
  const size = files.reduce((sum, file) => sum + statSync(join('examples', file)).size, 0);
  expect(size).toBeLessThan(3_000_000);
});
