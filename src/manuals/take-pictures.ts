/*
 * Starts the application on a data folder of its own, drives it in a browser like a user and saves
 * a screenshot for each entry of a table. The entries run in the table's order in one shared page,
 * so many depend on the window, dialog or project that an earlier one has left open. Moving,
 * adding or removing an entry means checking those after it, up to the next one that opens a
 * project. The names in the table are the file names and also what the chapters ask for.
 */
import { cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser, Locator, Page } from 'playwright-core';
import type { UiLanguage } from '../bridge/app-operations.ts';
import { type TextKey, tFor } from '../editor/i18n/texts.ts';
import { firstScreen } from '../model/project/new-project.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { aProject, aWidget } from '../testing/records.ts';
import { startHost } from '../testing/start-host.ts';

/**
 * What the manuals show. Each goes on from where the one before it has ended, unless it opens a
 * project, which begins anew.
 */
export const pictures: Readonly<Record<string, (session: Session) => Promise<Page | Locator>>> = {
  async examples({ page, button, openWindow }) {
    await button('welcome.exampleProjects').click();
    // The last image stands for the whole list: once it is visible, the examples are there.
    await page.locator('img').last().waitFor();
    return openWindow;
  },

  async wizard({ page, button, openWindow, t }) {
    await openWindow.getByRole('button', { name: t('common.close') }).click();
    await button('welcome.createProject').click();
    // Three clicks lead from the first step to the fourth. The next entry goes back two, to the
    // second.
    for (let step = 1; step < 4; step++) await button('wizard.newProject.next').click();
    await page.getByPlaceholder(t('wizard.projectConfig.projectNamePlaceholder')).fill('hello');
    return page.getByRole('dialog');
  },

  async board({ page, button, tab }) {
    await button('wizard.newProject.prev').click();
    await button('wizard.newProject.prev').click();
    await tab('wizard.deviceTemplate.kz54Boards').click();
    await page.getByRole('radio').first().click();
    return page.getByRole('dialog');
  },

  async firstScreen({ page, openProject, widget, t }) {
    // The widgets carry their own names from the palette as texts, so the picture is in the
    // manual's language.
    const [press, hello] = [t('palette.widgets.lv_btn'), t('palette.widgets.lv_label')];
    const widgets = [
      aWidget('lv_btn', { id: 'press', x: 100, y: 130, w: 120, properties: { text: press } }),
      aWidget('lv_label', { id: 'hello', x: 110, y: 70, h: 20, properties: { text: hello } }),
    ];
    const display = { width: 320, height: 240, colorDepth: 16 };
    await openProject('hello', aProject({ display, screens: [{ ...firstScreen, widgets }] }));
    // Selects the button, so that the picture shows it selected. The id is the one given above.
    await widget('press').click();
    return page;
  },

  async window({ page, openThermostat, widget }) {
    await openThermostat();
    await widget('heat').click();
    return page;
  },

  // Needs the project that the entry before has opened, as do the alignment and the images after
  // it.
  async screens({ page, tab }) {
    await tab('layer.title').click();
    // The small pictures are drawn one after the other.
    await page.waitForTimeout(2000);
    return page.locator('.left-column');
  },

  async alignment({ page, tab, widget }) {
    await tab('palette.title').click();
    await widget('heat').click();
    // Control adds to the selection, so three widgets are selected in the end.
    await widget('eco').click({ modifiers: ['Control'] });
    await widget('away').click({ modifiers: ['Control'] });
    return page.getByRole('main');
  },

  async images({ popOut }) {
    return popOut('resource');
  },

  async fonts({ openWindow, t }) {
    // Works in the resource window that the images have left open.
    await openWindow.getByText(t('resource.tabs.fonts')).first().click();
    return openWindow;
  },

  async events({ openThermostat, popOut, widget }) {
    await openThermostat();
    await widget('heat').click();
    return popOut('event');
  },

  // Uses the event window of the entry before, where the selected widget's events are shown.
  async action({ openWindow, t }) {
    await openWindow
      .getByRole('button', { name: t('event.actionDialog.addAction') })
      .first()
      .click();
    return openWindow;
  },

  async timers({ page, tab, openThermostat }) {
    await openThermostat();
    await tab('timersPanel.title').click();
    await page.getByText('warm_up').click();
    const panel = page.locator('.bottom-panel');
    // A negative distance pulls the upper edge up, which makes the panel 200 pixels taller.
    await drag(page, panel, { atTop: true }, -200);
    return panel;
  },

  async languages({ openThermostat, popOut }) {
    await openThermostat();
    return popOut('i18nPanel');
  },

  async code({ page, tab, openThermostat }) {
    await openThermostat();
    await tab('menu.codePreview').click();
    await page.getByText('gui_app.c').first().click();
    return page.getByRole('main');
  },

  async compare({ page, tab }) {
    await tab('codeDiff.title').click();
    // The file name appears once the comparison has something to show. The project is still the
    // one opened for the code.
    await page.getByText('ui_config.h').first().waitFor();
    return page.getByRole('main');
  },

  async export({ page, tab, t }) {
    await tab('canvas.title').click();
    await page.keyboard.press('Control+Shift+E');
    await page.getByRole('radio', { name: t('exportProjectOptions.modeFirmware') }).click();
    return page.getByRole('dialog');
  },

  async assistant({ page, button, openWindow }) {
    // Closes the export dialog, which would otherwise be in the way of the button.
    await page.keyboard.press('Escape');
    await button('mcp.entry.label').click();
    return openWindow;
  },

  async component({ page, tab, button, openThermostat, widget }) {
    await openThermostat();
    await tab('layer.title').click();
    await page.getByText('settings', { exact: true }).first().click();
    // Clicks near the upper left corner. The middle, where a click goes by default, may be covered
    // by another widget.
    await widget('light').click({ position: { x: 4, y: 4 } });
    await tab('component.title').click();
    await button('component.convert').click();
    await button('component.editComponent').click();
    return page;
  },
};

/** Writes each picture as "<name>.png". Gives the names of those that failed, which it tells. */
export async function takePictures(
  browser: Browser,
  language: UiLanguage,
  folder: string,
): Promise<readonly string[]> {
  // Creating this folder creates the one for the pictures too, as it lies inside.
  const userData = join(folder, 'data');
  mkdirSync(userData, { recursive: true });
  // The first start of all would ask for the language.
  const storage = {
    language,
    'kz54-preview-language': designLanguage(language),
    'kz54-suppressed-warnings': '["languageSelect"]',
  };
  writeFileSync(join(userData, 'page-storage.json'), JSON.stringify(storage));
  const { address, host } = await startHost(userData);
  // At this scale a picture of the whole page is 1860 by 1185 pixels, sharp enough for print,
  // while the layout stays that of a 1240 by 790 window.
  const page = await browser.newPage({
    viewport: { width: 1240, height: 790 },
    deviceScaleFactor: 1.5,
  });
  // A step that waits in vain gives up after 20 seconds, which costs a picture but doesn't hang
  // the run.
  page.setDefaultTimeout(20_000);
  const failed: string[] = [];
  try {
    await page.goto(address);
    const session = startSession(page, language, folder);
    // Object entries come in the order in which they are written, which the pictures rely on.
    for (const [name, bringAbout] of Object.entries(pictures)) {
      // A failure is caught for each picture, so the rest still get their turn. Those that build
      // on the failed one may fail as well, until an entry opens a project and reloads the page.
      try {
        const shown = await bringAbout(session);
        // Takes the pointer off what was clicked last, so that no hover effect or tooltip gets
        // into the picture.
        await page.mouse.move(0, 0);
        await page.waitForTimeout(settleMs);
        // A page gives the whole viewport, a locator just its element.
        await shown.screenshot({ path: join(folder, `${name}.png`) });
      } catch (error) {
        console.error(`No picture "${name}" in ${language}: ${error}`);
        failed.push(name);
      }
    }
  } finally {
    await page.close();
    // The host is a process of its own and would go on running after the page is closed.
    host.kill();
  }
  return failed;
}

/** How long it takes until images have come and nothing moves any more. */
const settleMs = 600;

type Session = ReturnType<typeof startSession>;

function startSession(page: Page, language: UiLanguage, folder: string) {
  const t = tFor(language);
  const button = (key: TextKey) => page.getByRole('button', { name: t(key) }).first();
  // The exact name keeps a tab from being mistaken for one whose name merely contains it.
  const tab = (key: TextKey) => page.getByRole('tab', { name: t(key), exact: true });
  // A locator searches anew at each use, so this one follows the windows as they open and close.
  const openWindow = page.locator('.window').last();
  const lowerPanel = page.locator('.bottom-panel');

  // The reload drops what the former project has left in the page. Waiting for the menu bar keeps
  // the shortcut from being pressed too early, and waiting for the tree keeps the caller from
  // clicking before the project is open.
  const openFile = async (file: string) => {
    await page.reload();
    await page.getByRole('menubar').waitFor();
    await page.keyboard.press('Control+o');
    await page.getByRole('dialog').getByRole('textbox').last().fill(file);
    await page.keyboard.press('Enter');
    await page.getByRole('tree').waitFor();
  };
  return {
    page,
    t,
    button,
    tab,
    openWindow,
    // Compares the end of the attribute, so an id must not be the ending of another one in sight.
    widget: (id: string) => page.locator(`[data-widget-overlay$="${id}"]`),

    async openProject(name: string, project: ProjectDocument) {
      const file = join(folder, `${name}.kzlvgl`);
      // The project gets the name of its file, whatever the record says.
      const projectInfo = { ...project.projectInfo, name };
      writeFileSync(file, JSON.stringify({ ...project, projectInfo }));
      await openFile(file);
    },

    /** The example with a bit of everything. */
    async openThermostat() {
      const target = join(folder, 'thermostat');
      // Works on a copy, so the example itself stays as it is. Copying again overwrites the copied
      // files, so changes to them from earlier pictures are gone.
      cpSync(thermostat, target, { recursive: true });
      await openFile(join(target, 'thermostat.kzlvgl'));
      await page.locator('[data-widget-overlay$="heat"]').waitFor();
    },

    /** Gives a panel of the lower edge a window of its own, where there is more of it to see. */
    async popOut(texts: 'resource' | 'event' | 'i18nPanel') {
      await tab(`${texts}.title`).click();
      await lowerPanel.getByRole('button', { name: t(`${texts}.popOut`) }).click();
      // Pulls the lower right corner 120 pixels to the right and down.
      await drag(page, openWindow, { atTop: false }, 120);
      return openWindow;
    },
  };
}

/** The examples have their texts in both. */
const designLanguage = (language: UiLanguage): string => (language === 'zh-CN' ? 'zh-CN' : 'en');

const thermostat = join(import.meta.dirname, '..', '..', 'examples', 'thermostat');

/** Makes something larger or smaller by its upper edge, or by its lower right corner. */
async function drag(
  page: Page,
  target: Locator,
  { atTop }: { readonly atTop: boolean },
  distance: number,
): Promise<void> {
  // The box is null for an element that isn't visible, and there would be no place to take hold
  // of.
  const box = await target.boundingBox();
  if (!box) throw new Error('what should be dragged is not there');
  // Takes hold 3 pixels inside the corner: a box from 100 with a width of 400 is gripped at 497.
  // The upper edge is gripped in its middle.
  const x = atTop ? box.x + box.width / 2 : box.x + box.width - 3;
  const y = atTop ? box.y : box.y + box.height - 3;
  await page.mouse.move(x, y);
  await page.mouse.down();
  // An upper edge moves only up or down. The steps send several moves between press and release,
  // as a real drag does.
  await page.mouse.move(atTop ? x : x + distance, y + distance, { steps: 4 });
  await page.mouse.up();
}
