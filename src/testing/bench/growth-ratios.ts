import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { CDPSession, Page } from 'playwright-core';
import { tFor } from '../../editor/i18n/texts.ts';
import { aPicture, grownProject } from './grown-project.ts';
import { median } from './ratio.ts';
import { withPage } from './with-page.ts';

// What the page has to do with 100 screens, 300 components, 200 images and 500 texts, against a
// twentieth of all that. It is processor time, which other programs on the machine hardly change.

const t = tFor('en-US');
const rounds = 5;

interface Bench {
  readonly page: Page;
  /** Milliseconds of the page's processor time until the work is done. */
  busyMs(work: () => Promise<unknown>): Promise<number>;
}

/** Twenty small moves of a widget, by keyboard. */
export const editingAmongScreens = () =>
  ratioOf(({ page, busyMs }) =>
    busyMs(async () => {
      for (let move = 0; move < 20; move++) {
        await moveWidget(page);
        await page.waitForTimeout(50);
      }
    }),
  );

/** Meanwhile the unsaved project is copied, and the pictures of its screens become new ones. */
export const pausingAmongScreens = () =>
  ratioOf(async ({ page, busyMs }) => {
    await moveWidget(page);
    await page.waitForTimeout(300);
    return busyMs(() => page.waitForTimeout(3000));
  });

export const openingCode = () =>
  ratioOf(async ({ page, busyMs }) => {
    await moveWidget(page);
    await page.waitForTimeout(3000);
    const ms = await busyMs(async () => {
      await page.getByRole('tab', { name: t('menu.codePreview') }).click();
      await page.locator(`[aria-label="${t('codePreview.refresh')}"]`).evaluate(untilEnabled);
    });
    await page.getByRole('tab', { name: t('canvas.title') }).click();
    return ms;
  });

/** Runs on the page. The button rests while the host makes the code, and looking would cost time. */
function untilEnabled(button: Element): Promise<void> {
  return new Promise((resolve) => {
    const look = () => {
      if (!(button as HTMLButtonElement).disabled) resolve();
    };
    new MutationObserver(look).observe(button, { attributes: true });
    look();
  });
}

async function moveWidget(page: Page): Promise<void> {
  await page.keyboard.press('ArrowRight');
}

async function ratioOf(measure: (bench: Bench) => Promise<number>): Promise<number> {
  return (await medianWith(100, measure)) / (await medianWith(5, measure));
}

function medianWith(
  screenCount: number,
  measure: (bench: Bench) => Promise<number>,
): Promise<number> {
  return withPage(async ({ page, projectDir, open }) => {
    const project = grownProject(screenCount);
    const imageDir = join(projectDir, 'assets', 'images');
    mkdirSync(imageDir, { recursive: true });
    for (const name of project.assets.images) writeFileSync(join(imageDir, name), aPicture);
    const session = await page.context().newCDPSession(page);
    await session.send('Performance.enable', { timeDomain: 'threadTicks' });
    const busyMs = async (work: () => Promise<unknown>) => {
      const start = await processorMs(session);
      await work();
      return (await processorMs(session)) - start;
    };
    await open(project);
    await page.locator('[data-widget-overlay]').last().click();
    const times: number[] = [];
    for (let round = -1; round < rounds; round++) {
      const ms = await measure({ page, busyMs });
      if (round >= 0) times.push(ms);
    }
    return median(times);
  });
}

/** Not the time of whole tasks: in these, the browser also copies each message of the host for the driver. */
async function processorMs(session: CDPSession): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics');
  const seconds = metrics.filter(({ name }) => pageWork.has(name)).map(({ value }) => value);
  return 1000 * seconds.reduce((sum, value) => sum + value, 0);
}

const pageWork = new Set(['ScriptDuration', 'LayoutDuration', 'RecalcStyleDuration']);
