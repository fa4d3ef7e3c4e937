/*
 * Builds and runs the simulator for whole projects and judges the pictures that it gives. Apart
 * from the sample product, the tests look only at the corners, where the background colour tells
 * which screen is shown or whether custom C code succeeded. Widgets in these tests must therefore
 * stay out of the corners.
 */
import { expect } from 'vitest';
import { newProject } from '../../model/project/new-project.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { type Picture, simulatorPicture, testWithSimulator } from '../../testing/run-simulator.ts';
import { sampleInputs, sampleProject } from '../../testing/sample-project.ts';
import { noImages } from '../core/build-context.ts';

const white = 'ffffff';
/** That of LVGL's theme. */
const lightGrey = 'f6f6f6';
const green = '00ff00';

/** The colours of the corners, each once. */
function cornerColors({ width, height, pixels }: Picture): string[] {
  // These are pixel indexes: 0, 319, 76480 and 76799 for a picture of 320 x 240. A pixel has three
  // bytes, so the last one begins at byte 230397.
  const corners = [0, width - 1, width * (height - 1), width * height - 1];
  const colors = corners.map((index) =>
    Buffer.from(pixels.subarray(index * 3, index * 3 + 3)).toString('hex'),
  );
  // A single entry means that the four corners agree, so a list with one colour checks them
  // together.
  return [...new Set(colors)];
}

testWithSimulator('a new project can be built before its first generation', async () => {
  const project = newProject({ name: 'my project', createdWithVersion: '1.0.0' });
  const picture = await simulatorPicture(project, { isNew: true });
  expect(picture).toMatchObject({ width: 320, height: 240 });
  expect(cornerColors(picture)).toEqual([lightGrey]);
});

testWithSimulator('the simulator shows the screen that it is asked for', async () => {
  const home = aScreen({ id: 'home', name: 'home', widgets: [aWidget('lv_slider', { x: 100 })] });
  const alarm = aScreen({ id: 'alarm', name: 'alarm', background: '#00FF00' });
  const project = aProject({ screens: [home, alarm] });
  // Without a screen option the simulator is expected to show `home`, which is first in the
  // project.
  expect(cornerColors(await simulatorPicture(project))).toEqual([white]);
  expect(cornerColors(await simulatorPicture(project, { screen: 'alarm' }))).toEqual([green]);
});

testWithSimulator('of jumps that meet, the last one tells where it ends', async () => {
  // `passed` is as white as `home`, so green can only come from the jump to `alarm`.
  const screens = ['home', 'passed', 'alarm'].map((id) =>
    aScreen({ id, name: id, background: id === 'alarm' ? '#00FF00' : '#FFFFFF' }),
  );
  // Each timer fires once; otherwise the jump to `passed` would come again after the one to
  // `alarm`.
  const jumpAt = (periodMs: number, targetScreenId: string) => ({
    id: targetScreenId,
    varName: targetScreenId,
    periodMs,
    repeatCount: 1,
    autoStart: true,
    actions: [
      { id: 'jump', type: 'screen-jump', targetScreenId, screenAnimType: 'move_left' } as const,
    ],
  });
  // The second jump is due 100 ms after the first, so that it meets the animation of the first
  // one.
  const project = aProject({ screens, timers: [jumpAt(50, 'passed'), jumpAt(150, 'alarm')] });
  expect(cornerColors(await simulatorPicture(project, { ticks: 200 }))).toEqual([green]);
});

testWithSimulator('a product with something of everything shows all its screens', async () => {
  const project = sampleProject();
  const inputs = await sampleInputs();
  const pictures = await Promise.all(
    project.screens.map(({ name }) => simulatorPicture(project, { screen: name, inputs })),
  );
  // A picture is blank when its bytes are all equal, as in plain white or black.
  const isBlank = ({ pixels }: Picture) => new Set(pixels).size === 1;
  expect(pictures.map(isBlank)).not.toContain(true);
});

testWithSimulator('files of storage media are found under every drive letter', async () => {
  // The name goes beyond ASCII, so the path also has to survive generation, compilation and the
  // lookup on disk.
  const relativePath = 'generated/storage_export/img/ü.txt';
  // In the C code below, a drive letter stands for generated/storage_export, so this file is
  // `A:/img/ü.txt` there.
  const images = { ...noImages, files: [{ relativePath, content: 'green' }] };
  // Seeking 3 bytes back from the end of `green` and asking for 8 must give `een` and a length of
  // 3, which tests both the seek and the short read. The zeroed buffer ends the text for strcmp.
  // The screen turns green only if both drive letters find the file and the missing name is not
  // found.
  const code = `
#include "./gui_app.h"

static bool is_found(const char *path)
{
    char text[8] = "";
    uint32_t length = 0;
    lv_fs_file_t file;
    if (lv_fs_open(&file, path, LV_FS_MODE_RD) != LV_FS_RES_OK) return false;
    lv_fs_seek(&file, -3, LV_FS_SEEK_END);
    lv_fs_read(&file, text, sizeof(text), &length);
    lv_fs_close(&file);
    return length == 3 && strcmp(text, "een") == 0;
}

void custom_init(void)
{
    if (!is_found("A:/img/ü.txt") || !is_found("0:img/ü.txt") || is_found("A:img/none")) return;
    lv_obj_set_style_bg_color(lv_scr_act(), lv_color_hex(0x00FF00), 0);
}
`;
  const customFiles = [{ relativePath: 'custom/gui_app.c', content: code }];
  const picture = await simulatorPicture(aProject(), { inputs: { images, customFiles } });
  expect(cornerColors(picture)).toEqual([green]);
});
