/*
 * Walks the whole way of a new user in one test: create a project, draw two widgets, save, undo
 * and start the simulation. What was drawn is checked in the saved project file and not on the
 * screen, so the way from the canvas to the disk is covered as well.
 */
import { existsSync, mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { aDisplay, startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { canRunSimulator } from '../testing/run-simulator.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

// The limits are nested: the simulator has 240 seconds to be built and started, within 300 seconds
// for everything.
test(
  'a new user gets from the first click to a running program',
  { timeout: 300_000 },
  async () => {
    // The space in the name is carried into each path below, that of the simulator's build
    // included.
    const folder = join(aTempFolder(), 'my designs');
    mkdirSync(folder);
    const { address } = await startBuiltApplication(aTempFolder(), {
      display: await aDisplay(),
    });
    const page = await (
      await startTestBrowser()
    ).newPage({ viewport: { width: 1280, height: 800 } });
    await page.goto(address);
    // When several buttons have the same name, the last one in the document is clicked.
    const click = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
    const widgetsOnDisk = () => {
      const project: ProjectDocument = JSON.parse(
        readFileSync(join(folder, 'demo', 'demo.kzlvgl'), 'utf8'),
      );
      return project.screens[0]?.widgets.map(({ type, x, properties }) => [
        type,
        x,
        properties.text,
      ]);
    };
    // The test chooses no language beforehand, so the page shows its Chinese texts, and the names
    // below are Chinese.
    await page.getByRole('button', { name: '确定' }).click();

    await page.keyboard.press('Control+n');
    await click('下一步 >');
    await click('下一步 >');
    await click('下一步 >');
    await page.getByPlaceholder('输入工程名称').fill('demo');
    await page.getByRole('button', { name: '浏览' }).click();
    const path = page.getByLabel('路径', { exact: true }).last();
    // This folder was never made. The dialog has to say so and to block the choice, until the
    // right path is typed.
    await path.fill(join(folder, 'mistyped'));
    await page.keyboard.press('Enter');
    await page.getByText('此路径不存在').waitFor();
    expect(await page.getByRole('button', { name: '选择此文件夹' }).isDisabled()).toBe(true);
    await path.fill(folder);
    await page.keyboard.press('Enter');
    await page.getByText('没有子文件夹，也没有此类文件').waitFor();
    await click('选择此文件夹');
    await click('创建');

    await click('按钮');
    const button = await page.locator('[data-widget-overlay]').boundingBox();
    if (!button) throw new Error('the button is not on the canvas');
    await page.mouse.move(button.x + 20, button.y + 20);
    await page.mouse.down();
    // The pointer goes 60 pixels to the left and 40 down, in five moves, as a hand would drag it,
    // and not in one jump.
    await page.mouse.move(button.x - 40, button.y + 60, { steps: 5 });
    await page.mouse.up();
    await click('标签');
    await page.getByRole('textbox', { name: '文本' }).fill('Hello');
    await page.keyboard.press('Control+s');
    // The key press returns before the file has been written, so the file is read again until it
    // fits.
    await vi.waitFor(() =>
      expect(widgetsOnDisk()).toEqual([
        ['lv_btn', 40, 'Button'],
        ['lv_label', 110, 'Hello'],
      ]),
    );

    await page.getByRole('button', { name: '撤销 (Ctrl+Z)' }).click();
    await page.keyboard.press('Control+s');
    // One undo takes back the text alone: the label stays at 110 and has its first text, "Label",
    // again.
    await vi.waitFor(() => expect(widgetsOnDisk()?.at(-1)).toEqual(['lv_label', 110, 'Label']));

    await page.keyboard.press('F5');
    await click('继续');
    // Where the simulator can't run, the attempt still has to end in a message that the user can
    // read.
    if (canRunSimulator) {
      await page.getByText('仿真正在运行').waitFor({ timeout: 240_000 });
      expect(existsSync(join(folder, 'demo', 'simulator', 'build', 'simulator.exe'))).toBe(true);
    } else {
      await page.getByText('LVGL source not found').first().waitFor();
    }
  },
);
