import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { lvglVersions } from '../model/lvgl/versions.ts';
import { getWidgetRegistry } from '../model/widgets/widget-catalogue.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { lvglSourceDir } from '../platform/folders/lvgl-folders.ts';
import { testWithGcc } from '../testing/compile-c.ts';
import { buildInputs } from '../testing/generated-code.ts';
import { sampleProject } from '../testing/sample-project.ts';
import { buildAllFiles } from './build-all-files.ts';
import { resolveLvglProfile } from './profiles.ts';

test.each(lvglVersions)('LVGL $id can make every widget that its palette has', ({ id }) => {
  const { templates } = resolveLvglProfile(id).profile.target;
  const types = getWidgetRegistry(id).getAllWidgets();
  const lacking = types.filter(({ type }) => !templates.hasWidgetTemplate(type));
  expect(lacking).toEqual([]);
});

testWithGcc('code for LVGL 9 has none of the names that are only kept for older code', () => {
  const lvglDir = lvglSourceDir(createFolders(process.env, process.cwd()), 'v9.6.0');
  const apiMaps = join(lvglDir, 'include/lvgl/api_map');
  const olderNames = readdirSync(apiMaps).flatMap((file) =>
    [...readFileSync(join(apiMaps, file), 'utf8').matchAll(/^#define\s+(\w+)\s/gm)].map(
      ([, name = '']) => name,
    ),
  );
  const files = buildAllFiles(buildInputs(sampleProject('v9.6.0')));
  const code = files.map(({ content }) => content.replace(/\/\*[^]*?\*\//g, '')).join('\n');
  const used = new Set(code.match(/\w+/g));
  expect(olderNames.filter((name) => used.has(name))).toEqual([]);
});
