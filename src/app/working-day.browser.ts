/*
 * Plays through the work of a user in each language of the interface, using the translated labels
 * to find its way. The first session builds three screens, deletes a widget, backs out of closing,
 * undoes the deletion and saves on the way out. The second session starts a new process on the
 * same user data and works by keyboard alone. Between and after the sessions the project file on
 * disk is what gets compared, and errors from both pages are collected for the end.
 */
import { once } from 'node:events';
import { mkdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import axe, { type AxeResults } from 'axe-core';
import type { Locator, Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { type Lookup, type TextKey, tFor, uiLanguages } from '../editor/i18n/texts.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { aTempFolder } from '../testing/temp-folder.ts';
import './page-connection.ts';

/**
 * The order matters: widgets are expected in the file in the order they were added, and the last
 * entry here is the one that the keyboard session moves.
 */
const controls = ['lv_label', 'lv_slider', 'lv_switch', 'lv_checkbox', 'lv_arc', 'lv_spinbox'];
const data = ['lv_chart', 'lv_table', 'lv_roller', 'lv_dropdown', 'lv_bar', 'lv_meter', 'lv_list'];

test.each(uiLanguages)(
  'a design is drawn, nearly lost, saved, found again and changed by keyboard in %s',
  { timeout: 120_000 },
  async (language) => {
    const t = tFor(language);
    const [userData, folder] = [aTempFolder(), aTempFolder()];
    mkdirSync(join(folder, 'designs'));
    // Reads the file afresh at each call, so it shows what has reached the disk and not what the
    // page holds.
    const savedScreens = () => {
      const text = readFileSync(join(folder, 'designs', 'demo', 'demo.kzlvgl'), 'utf8');
      return (JSON.parse(text) as ProjectDocument).screens;
    };

    const first = await openEditor(userData, t);
    // The choices are expected in the same order as uiLanguages, as the names can't be looked up
    // before a language is chosen.
    await first.page.getByRole('radio').nth(uiLanguages.indexOf(language)).click();
    await first.page.getByRole('checkbox').check();
    await first.page.locator('.primary').last().click();
    await first.createProject('demo', folder, 'designs');
    // The button goes last because the styling that follows applies to the widget just added, and
    // because the saved one is later fetched with at(-1).
    await first.addWidgets([...controls, 'lv_btn']);
    await first.stylePressedButton();
    await first.tab('layer.title').click();
    await first.button('layer.addScreen').click();
    await first.page.locator('.screen-row').last().click();
    await first.tab('palette.title').click();
    await first.addWidgets(data);
    await first.copyFirstScreen();

    await first.renameFoundWidget('lv_btn', 'ui_start');
    await first.page.keyboard.press('Delete');
    // The deletion is unsaved, so closing brings up a question. Cancelling must keep both the
    // window and the undo history, which the next steps use to get the button back.
    await first.page.evaluate(() => api.closeWindow());
    await first.button('common.cancel').click();
    await first.page.keyboard.press('Control+z');
    await first.page.getByRole('treeitem', { name: 'ui_start' }).waitFor();
    expect(await seriousProblems(first.page)).toEqual([]);
    await first.page.evaluate(() => api.closeWindow());
    // Listening starts before the click that ends the process, so the exit can't be missed.
    const isGone = once(first.host, 'exit');
    await first.button('unsaved.save').click();
    await isGone;

    const saved = savedScreens();
    const button = saved[0]?.widgets.at(-1);
    // The third screen is the pasted copy of the first, placed after the one with the data
    // widgets.
    expect(saved.map(({ widgets }) => widgets.map(({ type }) => type))).toEqual([
      [...controls, 'lv_btn'],
      data,
      [...controls, 'lv_btn'],
    ]);
    // arrayContaining ignores order and further entries, so other style changes, such as the
    // colours of the gradient, don't matter here.
    expect(button).toMatchObject({
      varName: 'ui_start',
      styleChanges: expect.arrayContaining([
        { part: 'main', state: 'pressed', property: 'bg_grad_dir', value: 'HOR' },
        { part: 'main', state: 'pressed', property: 'shadow_width', value: 12 },
      ]),
    });

    const second = await openEditor(userData, t);
    const { keyboard } = second.page;
    // From here on nothing is clicked: each target is reached with Tab, arrows or a shortcut.
    await second.tabTo(second.page.getByRole('button', { name: 'demo' }));
    await keyboard.press('Enter');
    await second.page.getByRole('tree').waitFor();
    await keyboard.press('Alt+e');
    await keyboard.press('ArrowUp');
    await keyboard.press('Enter');
    await second.tabTo(second.page.getByRole('tree'));
    await keyboard.press('ArrowDown');
    const left = `${t('properties.position')} X`;
    await second.tabTo(second.page.getByRole('spinbutton', { name: left }));
    // Selecting the old number first makes the typed 33 replace it instead of being added to it.
    await keyboard.press('Control+a');
    await keyboard.type('33');
    await keyboard.press('Control+s');
    // Saving goes on after the key press, so the file is read until it fits; a read that throws is
    // simply tried again. One widget of the first screen may have moved to 33, and the other
    // screens must equal those of the first session.
    await vi.waitFor(() => {
      const [drawn, ...others] = savedScreens();
      const moved = drawn?.widgets.filter(({ x }) => x === 33).map(({ type }) => type);
      expect([moved, others]).toEqual([['lv_spinbox'], saved.slice(1)]);
    });
    expect([...first.errors, ...second.errors]).toEqual([]);
  },
);

/** What somebody does who reads the page in its language. */
async function openEditor(userData: string, t: Lookup) {
  const { address, host } = await startBuiltApplication(userData);
  const page = await (await startTestBrowser()).newPage({ viewport: { width: 1280, height: 800 } });
  page.setDefaultTimeout(30_000);
  // Both listeners are in place before the page is loaded, so errors during the start are caught
  // too.
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  page.on('console', (line) => line.type() === 'error' && errors.push(line.text()));
  await page.goto(address);

  const button = (key: TextKey) => page.getByRole('button', { name: t(key), exact: true }).last();
  const tab = (key: TextKey) => page.getByRole('tab', { name: t(key), exact: true });
  return {
    page,
    host,
    errors,
    button,
    tab,
    async createProject(name: string, folder: string, inner: string) {
      await page.keyboard.press('Control+n');
      for (let step = 1; step < 4; step++) await button('wizard.newProject.next').click();
      await page.getByPlaceholder(t('wizard.projectConfig.projectNamePlaceholder')).fill(name);
      await button('wizard.projectConfig.browse').click();
      await page.locator('.file-path input').fill(folder);
      await page.keyboard.press('Enter');
      await page.getByRole('option', { name: inner }).click();
      await page.locator('.primary').last().click();
      await button('wizard.newProject.create').click();
    },
    async addWidgets(types: readonly string[]) {
      // The title is matched by part of its text. The bar before the type and the space after it
      // keep out types that merely begin with the same letters.
      for (const type of types) await page.getByTitle(`| ${type} `).click();
    },
    async stylePressedButton() {
      await page.getByRole('combobox', { name: t('event.actionDialog.styleState') }).click();
      await page.getByRole('option', { name: t('event.styleStates.pressed') }).click();
      await page.getByTitle(t('event.styleProps.bg_color')).click();
      // Switching the gradient on is what leads to the HOR direction expected in the saved file.
      await page.getByRole('switch', { name: t('colorPicker.toggleGradient') }).click();
      await button('common.confirm').click();
      await page.getByTitle(t('event.styleProps.shadow_width')).fill('12');
    },
    async copyFirstScreen() {
      await tab('layer.title').click();
      // The locator means whichever row is first at the time, and the copy is added at the end, so
      // this stays the original screen.
      const row = page.locator('.screen-row').first();
      for (const command of ['copy', 'paste'] as const) {
        await row.click({ button: 'right' });
        const name = t(`widgetTree.screenMenu.${command}`);
        await page.getByRole('menuitem', { name, exact: true }).click();
      }
      // Makes the first screen the current one again for the steps that follow.
      await row.click();
    },
    async renameFoundWidget(type: string, name: string) {
      await page.getByRole('textbox', { name: t('widgetTree.search') }).fill(type);
      // The search also leaves the parents of a match in the tree, so the found widget is the last
      // item.
      await page.getByRole('treeitem').last().dblclick();
      await page.keyboard.press('Control+a');
      await page.keyboard.type(name);
      await page.keyboard.press('Enter');
    },
    // Checks the focus before each key press, so a target that already has it needs none. After
    // 100 presses without success it throws, which tells more than a test that runs into its time
    // limit.
    async tabTo(target: Locator) {
      const isFocused = () => target.evaluate((element) => element === document.activeElement);
      for (let steps = 0; !(await isFocused()); steps++) {
        if (steps === 100) throw new Error('the keyboard never gets there');
        await page.keyboard.press('Tab');
      }
    },
  };
}

/** What an accessibility check finds, short of details. The colours of the design are the user's. */
async function seriousProblems(page: Page): Promise<readonly string[]> {
  // Running the source in the page defines axe there. The check itself is passed as a string, as
  // it refers to that global and not to the import of this file.
  await page.evaluate(axe.source);
  const { violations }: AxeResults = await page.evaluate(
    `axe.run({ exclude: ['[data-canvas-frame]', '.screen-thumbnail'] })`,
  );
  // Gives one line for each element and not for each rule: a rule broken by three elements yields
  // three lines, each with the markup to look for.
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html}`));
}
