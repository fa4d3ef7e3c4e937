import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { canRunSimulator, type Picture, simulatorPicture } from '../testing/run-simulator.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

const home = aScreen({
  id: 'home',
  name: 'Home',
  widgets: [aWidget('lv_btn', { id: 'go' }), aWidget('lv_bar', { id: 'level', x: 200 })],
});
const alarm = aScreen({ id: 'alarm', name: 'Alarm', background: '#00FF00' });

test('a click opens a screen, and a timer counts', { timeout: 240_000 }, async () => {
  const { address } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  page.setDefaultTimeout(10_000);
  const folder = aTempFolder();
  await openProjectFile(page, address, folder, aProject({ screens: [home, alarm] }));

  await openAlarmOnClick(page);
  await raiseLevelEverySecond(page);
  await page.keyboard.press('Control+s');
  const saved = () =>
    JSON.parse(readFileSync(join(folder, 'demo.kzlvgl'), 'utf8')) as ProjectDocument;
  await vi.waitFor(() => {
    const [screen] = saved().screens;
    expect(screen?.widgets[0]?.events?.[0]).toMatchObject({
      code: 'LV_EVENT_CLICKED',
      actions: [{ type: 'screen-jump', targetScreenId: 'alarm' }],
    });
    expect(screen?.timers?.[0]?.actions).toMatchObject([
      { type: 'widget-action', targetWidgetId: 'level', widgetOperation: 'increment-value' },
    ]);
  });

  if (!canRunSimulator) return;
  const pictureAfter = (ms: number) =>
    simulatorPicture(saved(), { ticks: Math.ceil(ms / 33), inputs: { customFiles: [finger] } });
  const start = await pictureAfter(500);
  const counted = await pictureAfter(3500);
  const pressed = await pictureAfter(6000);
  expect(lastColor(counted)).toBe('ffffff');
  expect(Buffer.compare(counted.pixels, start.pixels)).not.toBe(0);
  expect(lastColor(pressed)).toBe('00ff00');
});

async function openAlarmOnClick(page: Page): Promise<void> {
  await page.getByRole('treeitem', { name: 'Home' }).locator('.tree-toggle').click();
  await page.getByRole('treeitem', { name: 'go' }).click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Add Event' }).click();
  await page.getByRole('button', { name: 'Add Event' }).first().click();
  await page.getByRole('button', { name: 'Select an event' }).click();
  await page.getByRole('button', { name: 'Clicked', exact: true }).click();
  await page.getByRole('button', { name: 'Add Action' }).click();
  await page.getByRole('button', { name: 'Widget Action' }).click();
  await page.getByRole('button', { name: 'Alarm' }).click();
  await page.getByRole('button', { name: 'OK' }).click();
}

async function raiseLevelEverySecond(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Timers' }).click();
  await page.getByRole('button', { name: 'New timer' }).click();
  await page.getByRole('combobox', { name: 'Add action' }).click();
  await page.getByRole('option', { name: 'Widget action' }).click();
  await page.getByRole('button', { name: 'Select a widget' }).click();
  await page.getByPlaceholder('Search widget name or type').fill('level');
  await page.keyboard.press('Enter');
  await page.getByRole('combobox', { name: 'Operation' }).click();
  await page.getByRole('option', { name: 'Increment Value' }).click();
}

/** Presses the button after four seconds. */
const finger = {
  relativePath: 'custom/gui_app.c',
  content: `
#include "./gui_app.h"

static void read_finger(lv_indev_drv_t *driver, lv_indev_data_t *data)
{
    (void)driver;
    data->point.x = 50;
    data->point.y = 20;
    data->state = lv_tick_get() / 200 == 20 ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

void custom_init(void)
{
    static lv_indev_drv_t driver;
    lv_indev_drv_init(&driver);
    driver.type = LV_INDEV_TYPE_POINTER;
    driver.read_cb = read_finger;
    lv_indev_drv_register(&driver);
}
`,
};

const lastColor = ({ pixels }: Picture): string => Buffer.from(pixels.subarray(-3)).toString('hex');
