/*
 * Measures the image table of the resource panel: opening it, scrolling it and changing the
 * storage of its images. Each figure runs the same measurement on two projects that differ only in
 * their number of images, one page after the other, and divides the results. The clocks run inside
 * the page, so the messages between test and browser aren't part of the times. What answers is a
 * median for opening and storing, and a high percentile for scrolling.
 */
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { tFor } from '../../editor/i18n/texts.ts';
import { aProject } from '../records.ts';
import { sampleImages } from '../sample-images.ts';
import { writeFiles } from '../write-files.ts';
import { median } from './ratio.ts';
import { smallViewport, withPage } from './with-page.ts';

const t = tFor('en-US');
/**
 * Without "exact" a tab whose name merely contains the text would match too.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

/** From the click on the tab to the painted rows, with 1,000 images against 20. */
export const openingImages = () => ratioOf(1000, 20, msToOpen);

/** The slow frames while the table goes by, with 1,000 images against 100. */
export const scrollingImages = () => ratioOf(1000, 100, slowFrameMs);

/** From the click to the written file: 1,000 images get another storage, against 20. */
export const storingImages = () => ratioOf(1000, 20, msToStore);

async function ratioOf(
  many: number,
  few: number,
  measure: (page: Page) => Promise<number>,
): Promise<number> {
  return (await withImages(many, measure)) / (await withImages(few, measure));
}

/**
 * The files are written before the project opens, and all hold the same picture, so only their
 * number differs between the two runs.
 */
function withImages(count: number, measure: (page: Page) => Promise<number>): Promise<number> {
  const images = Array.from({ length: count }, (_, index) => `image${index}.png`);
  return withPage(async ({ page, projectDir, open }) => {
    writeFiles(
      join(projectDir, 'assets/images'),
      Object.fromEntries(images.map((name) => [name, sampleImages['flag.png']])),
    );
    await open(aProject({ assets: { fonts: [], images, videos: [] } }));
    return measure(page);
  }, smallViewport);
}

async function msToOpen(page: Page): Promise<number> {
  const times: number[] = [];
  // Three rounds to warm up, then twelve that count. Each goes to the log first, so that the click
  // on the resource tab has a table to bring up.
  for (let round = -3; round < 12; round++) {
    await tab(page, t('log.title')).click();
    const ms = await tab(page, t('resource.title')).evaluate(timeToRows);
    if (round >= 0) times.push(ms);
  }
  return median(times);
}

/** Runs on the page. */
async function timeToRows(resourceTab: Element): Promise<number> {
  const start = performance.now();
  (resourceTab as HTMLElement).click();
  // The frame is painted after its callbacks, and before any later task.
  const painted = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  // Looks once per frame until the first name is in the document. The further frame after the loop
  // lets the rows that were found be painted as well.
  while (!document.querySelector('.resources [role=cell] .resource-name')) await painted();
  await painted();
  return performance.now() - start;
}

async function slowFrameMs(page: Page): Promise<number> {
  await tab(page, t('resource.title')).click();
  const table = page.locator('.resources .data-table-view');
  // Scrolling starts only when there are rows; before that the table might have no height to move
  // through.
  await table.locator('.resource-name').first().waitFor();
  return table.evaluate(scrollFrames);
}

/** Runs on the page. Goes down and up again; 95 of 100 frames are quicker than what it answers. */
function scrollFrames(table: Element): Promise<number> {
  return new Promise((resolve) => {
    const times: number[] = [];
    let last = performance.now();
    let step = 40;
    requestAnimationFrame(function next(now) {
      times.push(now - last);
      last = now;
      // The browser keeps scrollTop within its range, so at either end the step changes nothing
      // and the direction turns. A table too short to scroll would turn in each frame and still
      // reach the 300 times.
      const top = table.scrollTop;
      table.scrollTop += step;
      if (table.scrollTop === top) step = -step;
      if (times.length < 300) requestAnimationFrame(next);
      else resolve(times.sort((a, b) => a - b)[Math.floor(times.length * 0.95)] ?? NaN);
    });
  });
}

async function msToStore(page: Page): Promise<number> {
  await tab(page, t('resource.title')).click();
  await tab(page, t('resource.image.storageTabLabel')).click();
  await page.locator('.resource-name').first().waitFor();
  // The bar for many images is used after this, so the selection comes first and stays for all
  // rounds.
  await page.getByRole('checkbox', { name: t('resource.image.overview.selectAll') }).check();
  const source = page.locator('.bulk-bar').getByRole('combobox').first();
  const apply = page.getByRole('button', { name: t('resource.image.overview.applyBatch') });
  const times: number[] = [];
  for (let round = -2; round < 10; round++) {
    await source.click();
    // Even rounds choose "file" and odd ones "direct", also below zero, as -1 % 2 is -1 and counts
    // as true. Each round thus asks for another storage than the one before, and opening the list
    // and choosing stay outside the measured time.
    const option = t(`resource.image.settings.storageSource.${round % 2 ? 'direct' : 'file'}`);
    await page.getByRole('option', { name: option }).click();
    const ms = await apply.evaluate(timeToDone);
    if (round >= 0) times.push(ms);
  }
  return median(times);
}

/** Runs on the page. The button rests while the settings are written. */
async function timeToDone(apply: Element): Promise<number> {
  const start = performance.now();
  (apply as HTMLButtonElement).click();
  const next = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  // Waits a frame before the first look, because the button may not be disabled right after the
  // click. A loop that looked first could end at once, with nothing written.
  do await next();
  while ((apply as HTMLButtonElement).disabled);
  return performance.now() - start;
}
