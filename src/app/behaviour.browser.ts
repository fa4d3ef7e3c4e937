/*
 * Puts a small design together by clicking through the built application, then runs the saved
 * result in a simulator and compares pictures of it. Own C code, typed into the editor, plays a
 * finger that presses four widgets at set times, and each picture is taken between two presses to
 * show what the last one did. Before the run the application is closed with unsaved changes, which
 * must not reach the disk. Where the simulator cannot run, the test ends after the editor's part.
 */
import { once } from 'node:events';
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { canRunSimulator, type Picture, simulatorPicture } from '../testing/run-simulator.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import './page-connection.ts';

/**
 * The finger in the C code presses fixed points, so a widget that moves here needs its point moved
 * there. For example 150, 80 lies in the slider, which covers x 20 to 219 and y 70 to 89.
 */
const home = aScreen({
  id: 'home',
  name: 'Home',
  widgets: [
    aWidget('lv_btn', { id: 'german' }),
    aWidget('lv_slider', { id: 'volume', x: 20, y: 70, w: 200, h: 20 }),
    aWidget('lv_btn', { id: 'paint', x: 120 }),
    aWidget('lv_btn', { id: 'go', x: 240 }),
    aWidget('lv_bar', { id: 'level', x: 20, y: 120, w: 200, h: 20 }),
    aWidget('lv_label', { id: 'hello', x: 20, y: 160, properties: { text: 'Hello' } }),
    aWidget('lv_label', { id: 'shown', x: 20, y: 220, properties: { text: '0' } }),
  ],
});
/**
 * Its green differs from the first screen's white and blue, so the corners of a picture tell which
 * screen is there.
 */
const alarm = aScreen({ id: 'alarm', name: 'Alarm', background: '#00FF00' });

test('a design comes alive without leaving the editor', { timeout: 240_000 }, async () => {
  const { address, host } = await startBuiltApplication(aTempFolder());
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  page.setDefaultTimeout(30_000);
  const folder = aTempFolder();
  const ownFile = join(folder, 'custom', 'gui_app.c');
  await openProjectFile(page, address, folder, aProject({ screens: [home, alarm] }));

  await importGerman(page, folder);
  await onEvent(page, 'german', 'Clicked', async () => {
    await page.getByRole('button', { name: 'Switch Language' }).click();
    await page.getByText('Fixed language').click();
    await choose(page, 'Deutsch');
  });
  await onEvent(page, 'volume', 'Value Changed', async () => {
    await page.getByRole('button', { name: 'Widget Action' }).click();
    await page.getByRole('button', { name: 'Label shown' }).click();
    await page.getByRole('checkbox', { name: 'Text', exact: true }).check();
    await page.getByRole('dialog').getByRole('textbox').first().fill('Louder');
  });
  await defineMacro(page, 'OWN_COLOR', '0x0000FF');
  await onEvent(page, 'paint', 'Clicked', async () => {
    const code = 'lv_obj_set_style_bg_color(scr->obj, lv_color_hex(OWN_COLOR), 0);';
    await page.getByRole('dialog').getByRole('textbox').fill(code);
  });
  await onEvent(page, 'go', 'Clicked', async () => {
    await page.getByRole('button', { name: 'Widget Action' }).click();
    await page.getByRole('button', { name: 'Alarm' }).click();
    await choose(page, 'Move Left');
    // A slow move leaves time for a picture in which both screens are visible.
    await page.getByRole('spinbutton', { name: 'Duration' }).fill('1000');
  });
  await raiseLevelEverySecond(page);
  await page.getByRole('tab', { name: 'Code Preview' }).click();
  const editor = page.getByRole('textbox', { name: 'Code editor' });
  // From second 2 to 5 this code takes places[second - 2] and presses for the first 200 ms. At
  // 4100 ms that is places[2], the point 170, 20, meant for the button that paints.
  await editor.fill(finger);
  await page.keyboard.press('Control+s');
  await vi.waitFor(() => expect(readFileSync(ownFile, 'utf8')).toBe(finger));

  // Makes one unsaved change in the own code and one in the design, the deleted label. The
  // question on closing has to name both.
  await editor.press('Control+End');
  await page.keyboard.type('unsaved');
  await page.getByRole('tab', { name: 'Design Canvas' }).click();
  await page.locator('[data-widget-overlay=hello]').click();
  await page.keyboard.press('Delete');
  await page.evaluate(() => api.closeWindow());
  await page.getByRole('dialog').getByText('Save changes to demo').waitFor();
  await page.getByRole('dialog').getByText('custom/gui_app.c').waitFor();
  // Listens before the click, since the host could be gone by the time the click returns.
  const isGone = once(host, 'exit');
  await page.getByRole('button', { name: "Don't Save" }).click();
  await isGone;
  expect(readFileSync(ownFile, 'utf8')).toBe(finger);

  if (!canRunSimulator) return;
  // Read from disk, so the run shows what was saved and not what the page held at last. The label
  // deleted above has to be in it.
  const saved = JSON.parse(readFileSync(join(folder, 'demo.kzlvgl'), 'utf8')) as ProjectDocument;
  const customFiles = [
    { relativePath: 'custom/gui_app.c', content: readFileSync(ownFile, 'utf8') },
  ];
  // One tick stands for 33 ms and parts are rounded up: 500 ms become 16 ticks, and 1900 ms become
  // 58, or 1914 ms, still before the first press at 2000.
  const pictureAfter = (ms: number, language = 'en') =>
    simulatorPicture(saved, { ticks: Math.ceil(ms / 33), language, inputs: { customFiles } });
  const start = await pictureAfter(500);
  // The presses come at 2, 3, 4 and 5 seconds. The picture at 1900 ms precedes them all, the next
  // three each follow one press, 5700 falls into the move of one second, and 7000 is after it.
  const [inGerman, counted, switched, louder, painted, moving, arrived] = await Promise.all([
    pictureAfter(500, 'de'),
    ...[1900, 2900, 3900, 4900, 5700, 7000].map((ms) => pictureAfter(ms)),
  ]);
  // No press has happened yet, so only the timer can have changed the bar, and the text beside it
  // must be as before.
  expect(partOf(counted, 'level')).not.toBe(partOf(start, 'level'));
  expect(partOf(counted, 'hello')).toBe(partOf(start, 'hello'));
  // Pressing the button has to give the same pixels as starting in German.
  expect(partOf(switched, 'hello')).toBe(partOf(inGerman, 'hello'));
  expect(partOf(switched, 'hello')).not.toBe(partOf(start, 'hello'));
  // The slider is pressed only at 3 seconds, so its label may not have changed yet.
  expect(partOf(switched, 'shown')).toBe(partOf(start, 'shown'));
  expect(partOf(louder, 'shown')).not.toBe(partOf(start, 'shown'));
  // Left and right corner of each picture. In the third the new screen has come in from the right,
  // while the old one still fills the left.
  expect([louder, painted, moving, arrived].map(bottomCorners)).toEqual([
    ['ffffff', 'ffffff'],
    ['0000ff', '0000ff'],
    ['0000ff', '00ff00'],
    ['00ff00', '00ff00'],
  ]);
});

async function importGerman(page: Page, folder: string): Promise<void> {
  // The file lies in the project's folder, where the import dialog is expected to list it.
  writeFileSync(join(folder, 'texts.csv'), 'key,en,de\ngreeting,Hello,Guten Tag');
  await page.getByRole('tab', { name: 'Multilingual' }).click();
  await page.getByRole('button', { name: 'Import CSV' }).click();
  await page.getByRole('option', { name: 'texts.csv' }).dblclick();
  await page.getByRole('button', { name: 'Add', exact: true }).click();
  await page.getByText('Guten Tag').waitFor();
  await page.locator('[data-widget-overlay=hello]').click();
  await page.getByRole('button', { name: 'Bind Translation Key' }).click();
  // Other buttons can carry the key's name as well. The last is the one in the list that was just
  // opened.
  await page.getByRole('button', { name: 'greeting' }).last().click();
}

/** Gives an event of the widget the action that is made in the dialog. */
async function onEvent(page: Page, widget: string, event: string, makeAction: () => Promise<void>) {
  // Selects the widget first, since the events shown are those of the selection.
  await page.locator(`[data-widget-overlay=${widget}]`).click();
  await page.getByRole('tab', { name: 'Events' }).click();
  await page.getByRole('button', { name: 'Add Event' }).first().click();
  await page.getByRole('button', { name: 'Select an event' }).click();
  await page.getByRole('button', { name: event, exact: true }).click();
  await page.getByRole('button', { name: 'Add Action' }).click();
  // The callback only fills in the dialog and leaves it open. It is confirmed here, so callbacks
  // must not press OK themselves.
  await makeAction();
  await page.getByRole('button', { name: 'OK', exact: true }).click();
}

async function choose(page: Page, option: string): Promise<void> {
  // Works only while the dialog has a single combobox, since a click on several matches fails.
  await page.getByRole('dialog').getByRole('combobox').click();
  await page.getByRole('option', { name: option, exact: true }).click();
}

async function defineMacro(page: Page, name: string, value: string): Promise<void> {
  await page.getByRole('tab', { name: 'Macros', exact: true }).click();
  await page.getByRole('tab', { name: 'Custom Macros' }).click();
  await page.getByRole('button', { name: 'Add macro' }).click();
  await page.getByLabel('Name', { exact: true }).first().fill(name);
  await page.getByLabel('Value', { exact: true }).first().fill(value);
  await page.keyboard.press('Enter');
}

async function raiseLevelEverySecond(page: Page): Promise<void> {
  await page.getByRole('tab', { name: 'Timers' }).click();
  // No period is set. The one that a new timer starts with has to raise the bar before the picture
  // at 1900 ms.
  await page.getByRole('button', { name: 'New timer' }).click();
  await page.getByRole('combobox', { name: 'Add action' }).click();
  await page.getByRole('option', { name: 'Widget action' }).click();
  await page.getByRole('button', { name: 'Select a widget' }).click();
  await page.getByPlaceholder('Search widget name or type').fill('level');
  await page.keyboard.press('Enter');
  await page.getByRole('combobox', { name: 'Operation' }).click();
  await page.getByRole('option', { name: 'Increment Value' }).click();
}

/** Presses one widget after the other: after two, three, four and five seconds. */
const finger = `
#include "./gui_app.h"

static const lv_point_t places[] = {{50, 20}, {150, 80}, {170, 20}, {290, 20}};

static void read_finger(lv_indev_drv_t *driver, lv_indev_data_t *data)
{
    (void)driver;
    uint32_t second = lv_tick_get() / 1000;
    if (second < 2 || second > 5) return;
    data->point = places[second - 2];
    data->state = lv_tick_get() % 1000 < 200 ? LV_INDEV_STATE_PRESSED : LV_INDEV_STATE_RELEASED;
}

void custom_init(void)
{
    static lv_indev_drv_t driver;
    lv_indev_drv_init(&driver);
    driver.type = LV_INDEV_TYPE_POINTER;
    driver.read_cb = read_finger;
    lv_indev_drv_register(&driver);
}
`;

/** The pixels where the widget stands on the first screen. */
function partOf(picture: Picture | undefined, id: string): string {
  const widget = home.widgets.find((each) => each.id === id);
  // Throws, because a missing picture or a mistyped id must not pass as a difference between two
  // parts.
  if (!picture || !widget) throw new Error(`no picture of ${id}`);
  const { x, y, w, h } = widget;
  // One line of hex digits for each row, so two strings are equal only if all pixels are.
  return Array.from({ length: h }, (_, row) => pixels(picture, x, y + row, w)).join('\n');
}

/**
 * A missing picture stays undefined, which then fails the comparison with the expected colours.
 */
const bottomCorners = (picture: Picture | undefined) =>
  picture && [0, picture.width - 1].map((x) => pixels(picture, x, picture.height - 1, 1));

function pixels({ pixels: all, width }: Picture, x: number, y: number, count: number): string {
  // Three bytes a pixel, row after row: in a picture 480 wide, pixel 2, 1 starts at (480 + 2) * 3,
  // which is 1446. Each pixel becomes six hex digits.
  const start = (y * width + x) * 3;
  return Buffer.from(all.subarray(start, start + count * 3)).toString('hex');
}
