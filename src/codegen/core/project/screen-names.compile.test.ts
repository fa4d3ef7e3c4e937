/*
 * Compares the naming conflicts that assignUiIds reports with what LVGL really declares. The first
 * test runs gcc's preprocessor over lvgl.h of each listed version, collects name stems from the
 * output and expects each one to be refused as a screen name. The second expects no conflict for
 * names that merely resemble such ones.
 */
import { spawnSync } from 'node:child_process';
import { expect } from 'vitest';
import { lvglVersions } from '../../../model/lvgl/versions.ts';
import { assignUiIds } from '../../../model/object-ids/assign-ui-ids.ts';
import { createFolders } from '../../../platform/folders/folders.ts';
import { lvglSourceDir } from '../../../platform/folders/lvgl-folders.ts';
import { testWithGcc } from '../../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../../testing/records.ts';

const refusedNames = (names: readonly string[], lvglVersion?: string) =>
  names.filter((name) => {
    const project = aProject({ lvglVersion, screens: [aScreen({ name })] });
    return assignUiIds(project).conflicts.length > 0;
  });

testWithGcc('no screen takes the name of something in LVGL', () => {
  const folders = createFolders(process.env, process.cwd());
  for (const { id } of lvglVersions) {
    const lvgl = lvglSourceDir(folders, id);
    // -E stops after preprocessing and -P drops the line markers, so stdout is plain declarations.
    // LV_CONF_SKIP lets LVGL do without an lv_conf.h.
    const options = ['-E', '-P', '-DLV_CONF_SKIP', `-I${lvgl}`, `-I${lvgl}/include`, '-xc', '-'];
    // Output beyond maxBuffer makes spawnSync end gcc and cut the text short, so it may reach 256
    // MiB.
    const { stdout } = spawnSync('gcc', options, {
      input: '#include "lvgl.h"',
      encoding: 'utf8',
      maxBuffer: 2 ** 28,
    });
    // What a screen called lv_x would add: lv_x_t, lv_x_create and so on.
    const found = stdout.matchAll(/\b(lv_\w+?)_(?:t|create|get|deleted_cb)\b/g);
    const names = [...new Set(Array.from(found, ([, name = '']) => name))];
    // If gcc fails, few or no names are found, and the check below would pass on an empty list.
    expect(names.length).toBeGreaterThan(200);
    expect(names.filter((name) => !refusedNames([name], id).length)).toEqual([]);
  }
});

testWithGcc('names that only look like those of others are fine', () => {
  const names = ['lv_home', 'lv_menu_home', 'timer', 'linux_box', 'ui_manager_old', 'WIN32_H'];
  expect(refusedNames(names)).toEqual([]);
  const widgets = ['unixtime', 'lv_list', 'ui_manager', 'LVL_H'].map((id) =>
    aWidget('lv_btn', { id }),
  );
  expect(assignUiIds(aProject({ screens: [aScreen({ widgets })] })).conflicts).toEqual([]);
});
