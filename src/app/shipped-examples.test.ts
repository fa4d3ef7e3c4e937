import { readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { resolveLvglProfile } from '../codegen/profiles.ts';
import { readLvConfTemplate } from '../codegen/read-lv-conf-template.ts';
import { codegenHandlers } from '../codegen/service/codegen-handlers.ts';
import { convertFonts } from '../codegen/service/fonts/convert-fonts.ts';
import { lintDesign } from '../design-kit/checks/lint/lint.ts';
import { lintRuleIds } from '../design-kit/checks/lint/lint-finding.ts';
import { validationCheckIds } from '../design-kit/checks/validation/found-issue.ts';
import { validateProjectForTools } from '../design-kit/checks/validation/validate-project.ts';
import { tFor, uiLanguages } from '../editor/i18n/texts.ts';
import { repairProject } from '../model/project/repair-project.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { childProcesses } from '../platform/processes/child-processes.ts';
import { writeAbsentFiles } from '../projects/project-scaffold.ts';
import { convertImagesHere } from '../testing/converted-images.ts';
import { exampleIds, openExample } from '../testing/open-example.ts';

test.each(exampleIds)('there is nothing to say against the design of %s', (id) => {
  const { project } = openExample(id);
  const homeId = project.screens[0]?.id ?? '';
  const all = { maxIssues: 100 };
  const rules = new Set(lintRuleIds);
  expect(lintDesign(project, homeId, { rules, ...all }).issues).toEqual([]);
  const checks = new Set(validationCheckIds);
  expect(validateProjectForTools(project, { checks, ...all }).issues).toEqual([]);

  expect(repairProject(project)).toMatchObject({ ok: true, repairs: [] });
  // A new project takes none of them over.
  const { components, timers, macros, storageMedia } = project;
  expect([components, timers, macros, storageMedia].every((list) => !list?.length)).toBe(true);
  for (const language of uiLanguages) {
    const nameKey = `welcome.examples.${id}.name`;
    expect(tFor(language)(nameKey, { defaultValue: '' })).not.toBe('');
  }
});

test.each(exampleIds)('%s becomes code without a warning', async (id) => {
  const { project, projectDir } = openExample(id);
  const log: unknown[] = [];
  const folders = createFolders(process.env, process.cwd());
  const { profile } = resolveLvglProfile(project.lvglVersion);
  const lvConfTemplate = readLvConfTemplate(folders, project.lvglVersion);
  const scaffold = { projectName: id, projectData: project, lvConfTemplate };
  await writeAbsentFiles(projectDir, profile.buildScaffold(scaffold).customFiles);
  const handlers = codegenHandlers({
    folders,
    convertImages: convertImagesHere,
    convertFonts: convertFonts({ folders, processes: childProcesses }),
    bridge: { emit() {}, onPageGone() {} },
    window: { send: (_event, entry) => entry.level !== 'info' && log.push(entry) },
  });
  const checked = await handlers.codegenCheckGifMemory({ project, projectDir });
  expect(checked).toEqual({ warning: null, heapWarning: null });
  expect(await handlers.codegenGenerate({ project, projectDir })).toMatchObject({ success: true });
  expect(log).toEqual([]);
});

test('all examples together are small enough to be cloned by everybody', () => {
  const files = readdirSync('examples', { recursive: true, encoding: 'utf8' });
  const size = files.reduce((sum, file) => sum + statSync(join('examples', file)).size, 0);
  expect(size).toBeLessThan(3_000_000);
});
