import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, vi } from 'vitest';
import { type TextKey, tFor } from '../editor/i18n/texts.ts';
import type { ProjectDocument } from '../model/project/project-document.ts';
import { createDefaultSystemSettings } from '../model/project/system-settings.ts';
import { startBuiltApplication, startTestBrowser } from '../testing/built-application.ts';
import { convertedFonts } from '../testing/converted-fonts.ts';
import { openProjectFile } from '../testing/open-project-file.ts';
import { aProject, aScreen, aWidget } from '../testing/records.ts';
import { simulatorPicture, testWithSimulator } from '../testing/run-simulator.ts';
import { aTempFolder } from '../testing/temp-folder.ts';

const t = tFor('en-US');

const project = aProject({
  display: { width: 320, height: 240, colorDepth: 32 },
  systemSettings: createDefaultSystemSettings(),
  settings: { useMultiLanguage: true },
  i18n: {
    fallbackLanguage: 'en',
    startupLanguage: 'en',
    languages: [
      { code: 'en', displayName: 'English' },
      { code: 'de', displayName: 'Deutsch' },
    ],
    entries: [{ key: 'hello', values: { en: 'Hello', de: 'Guten Tag' } }],
  },
  screens: [
    aScreen({
      id: 'first',
      name: 'first',
      background: '#336699',
      backgroundOpacity: 128,
      widgets: [
        aWidget('lv_label', { id: 'title', x: 20, y: 20, w: 200, properties: { text: 'a' } }),
        aWidget('lv_slider', {
          id: 'volume',
          x: 40,
          y: 90,
          w: 150,
          h: 20,
          properties: { value: 40 },
        }),
      ],
    }),
    aScreen({
      id: 'second',
      name: 'second',
      background: '#ffffff',
      widgets: [
        aWidget('lv_label', {
          id: 'hello',
          x: 20,
          y: 20,
          w: 200,
          properties: { text: 'Hello' },
          textKeys: { text: 'hello' },
        }),
      ],
    }),
  ],
});

for (const lvglVersion of ['v8.3.11', 'v9.6.0']) {
  testWithSimulator(`the canvas shows what ${lvglVersion} draws, edit by edit`, async () => {
    const folder = aTempFolder();
    const { address } = await startBuiltApplication(join(folder, 'data'));
    const browser = await startTestBrowser();
    const page = await browser.newPage({ viewport: { width: 1400, height: 900 } });
    await openProjectFile(page, address, join(folder, 'demo'), { ...project, lvglVersion });
    const button = (key: TextKey) => page.getByRole('button', { name: t(key), exact: true }).last();
    const expectDeviceDrawing = async (screen: string, language = 'en') => {
      await page.keyboard.press('Control+s');
      await page.getByText('demo *').waitFor({ state: 'detached' });
      const file = readFileSync(join(folder, 'demo', 'demo.kzlvgl'), 'utf8');
      const { projectInfo } = project;
      const saved: ProjectDocument = { ...JSON.parse(file), projectInfo };
      const inputs = { ...(await convertedFonts(saved)), initialLanguage: language };
      const { pixels } = await simulatorPicture(saved, { screen, inputs });
      await vi.waitFor(async () => {
        const shown = await devicePixels(page, project.display);
        expect(differingPixels(shown, pixels)).toBe(0);
      }, 60_000);
    };

    page.setDefaultTimeout(60_000);
    await page.locator('.renderer-switch').click();
    await page.locator('.device-veil').waitFor();
    // LVGL itself may have to be compiled first.
    await page.locator('.device-veil').waitFor({ state: 'detached', timeout: 600_000 });
    await expectDeviceDrawing('first');

    const volume = page.locator('[data-widget-overlay=volume]');
    const { x, y } = (await volume.boundingBox()) ?? { x: 0, y: 0 };
    await page.mouse.move(x + 50, y + 10);
    await page.mouse.down();
    await page.mouse.move(x - 30, y + 60, { steps: 5 });
    await page.mouse.up();
    await expectDeviceDrawing('first');

    await page.getByTitle(t('event.styleProps.bg_color')).click();
    await page.getByRole('textbox', { name: t('event.styleLabels.color') }).fill('#FF8800');
    await button('common.confirm').click();
    await expectDeviceDrawing('first');

    await page.locator('[data-widget-overlay=title]').click();
    await page.getByRole('textbox', { name: t('properties.widgetText') }).fill('Typed: ÄÖ');
    await page.getByTitle('| lv_switch ').click();
    await expectDeviceDrawing('first');
    await volume.click();
    await page.keyboard.press('Delete');
    await expectDeviceDrawing('first');

    await page.getByRole('tab', { name: t('layer.title'), exact: true }).click();
    await page.locator('.screen-row').last().click();
    await expectDeviceDrawing('second');
    await page.getByTitle(t('i18nPanel.previewLanguage'), { exact: true }).click();
    await page.getByText('Deutsch').click();
    await expectDeviceDrawing('second', 'de');
  });
}

/** What lies on the stage, as red, green and blue. */
async function devicePixels(page: Page, display: ProjectDocument['display']): Promise<Buffer> {
  const text = await page.locator('[data-device-frame]').evaluate((element, { width, height }) => {
    const canvas = element as HTMLCanvasElement;
    const [x, y] = [-canvas.offsetLeft, -canvas.offsetTop];
    const { data } = canvas.getContext('2d')!.getImageData(x, y, width, height);
    return Array.from(data, (byte) => String.fromCharCode(byte)).join('');
  }, display);
  return Buffer.from(text, 'latin1').filter((_, index) => index % 4 < 3) as Buffer;
}

function differingPixels(shown: Uint8Array, expected: Uint8Array): number {
  let count = 0;
  for (let at = 0; at < expected.length; at += 3) {
    const isSame = [0, 1, 2].every((offset) => shown[at + offset] === expected[at + offset]);
    if (!isSame) count++;
  }
  return count;
}
