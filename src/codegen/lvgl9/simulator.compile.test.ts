import { expect } from 'vitest';
import type { EventBinding } from '../../model/events/event-binding.ts';
import { newProject } from '../../model/project/new-project.ts';
import type { ProjectDocument } from '../../model/project/project-document.ts';
import { scaffoldMessages, testWithGcc } from '../../testing/compile-c.ts';
import { aProject, aScreen, aWidget } from '../../testing/records.ts';
import { type Picture, simulatorPicture, testWithSimulator } from '../../testing/run-simulator.ts';
import { sampleInputs, sampleProject } from '../../testing/sample-project.ts';

const lvglVersion = 'v9.6.0';

async function picturesOf(project: ProjectDocument): Promise<readonly Picture[]> {
  const inputs = await sampleInputs(project);
  return Promise.all(
    project.screens.map(({ name }) => simulatorPicture(project, { screen: name, inputs })),
  );
}

const isBlank = ({ pixels }: Picture) => new Set(pixels).size === 1;

testWithGcc('a new project for LVGL 9 compiles before its first generation', () => {
  const project = newProject({ name: 'my project', createdWithVersion: '1.0.0', lvglVersion });
  expect(scaffoldMessages(project)).toBe('');
});

for (const colorDepth of [16, 32]) {
  testWithSimulator(
    `a product for LVGL 9 shows all its screens in ${colorDepth} bits`,
    async () => {
      const project = sampleProject(lvglVersion);
      const display = { ...project.display, colorDepth };
      expect((await picturesOf({ ...project, display })).map(isBlank)).not.toContain(true);
    },
  );
}

testWithSimulator('a design for LVGL 8 builds for LVGL 9 as it is', async () => {
  const pictures = await picturesOf({ ...sampleProject(), lvglVersion });
  expect(pictures.map(isBlank)).not.toContain(true);
});

testWithSimulator(
  'a click on a button of a message box or a list reaches its actions',
  async () => {
    const paint = (code: string, color: string): EventBinding => {
      const customCode = `lv_obj_set_style_bg_color(lv_screen_active(), lv_color_hex(${color}), 0);`;
      return {
        id: color,
        code,
        buttonIndex: 1,
        actions: [{ id: '1', type: 'custom-code', customCode }],
      };
    };
    const widgets = [
      aWidget('lv_msgbox', {
        id: 'box',
        w: 100,
        h: 100,
        msgboxButtons: ['No', 'Yes'],
        events: [paint('LV_EVENT_VALUE_CHANGED', '0x00FF00')],
      }),
      aWidget('lv_list', { id: 'list', events: [paint('LV_EVENT_CLICKED', '0x0000FF')] }),
    ];
    const project = aProject({ lvglVersion, screens: [aScreen({ name: 'home', widgets })] });
    const lastPixelAfter = async (clicked: string) => {
      const content = `#include "./gui_app.h"
#include "../generated/ui_init.h"
#pragma GCC diagnostic ignored "-Wdeprecated-declarations"
void custom_init(void) { lv_obj_send_event(${clicked}, LV_EVENT_CLICKED, NULL); }
`;
      const customFiles = [{ relativePath: 'custom/gui_app.c', content }];
      const { pixels } = await simulatorPicture(project, { inputs: { customFiles } });
      return Buffer.from(pixels.subarray(-3)).toString('hex');
    };
    const footer = 'lv_msgbox_get_footer(ui_manager.home.box)';
    expect([
      await lastPixelAfter(`lv_obj_get_child(${footer}, 0)`),
      await lastPixelAfter(`lv_obj_get_child(${footer}, 1)`),
      await lastPixelAfter('lv_obj_get_child(ui_manager.home.list, 1)'),
    ]).toEqual(['ffffff', '00ff00', '0000ff']);
  },
);
