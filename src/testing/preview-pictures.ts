/*
 * Draws designs in Chromium and gives back their raw pixels. One source server and one browser
 * serve all pictures, and a design gets a page by its LVGL version, typographies and image paths.
 * Drawings on the same page wait for each other, since they share its viewport, its design store
 * and its font folder, while other pages can draw meanwhile. Closing ends the browser and with it
 * the pages, so it belongs after the last picture.
 */
import { type Browser, chromium, type Page } from 'playwright-core';
import sharp from 'sharp';
import type { FontMetricsRequest } from '../bridge/font-operations.ts';
import { createFolders } from '../platform/folders/folders.ts';
import { findBrowser } from '../platform/shell/find-browser.ts';
import { fontDataUrl } from '../resources/fonts/font-data-url.ts';
import { findFontMetrics } from '../resources/fonts/font-metrics.ts';
import type { ShownDesign } from './preview-page.tsx';
import type { Picture } from './run-simulator.ts';
import { serveSources } from './serve-sources.ts';

export interface PreviewPictures {
  /** The fonts of a project's folder are shown, with the measures that they have once converted. */
  take(design: ShownDesign, fontDir?: string): Promise<Picture>;
  close(): Promise<void>;
}

const folders = createFolders(process.env, process.cwd());

/** What the design canvas shows of a screen. */
export async function startPreviewPictures(): Promise<PreviewPictures> {
  const sources = await serveSources('<body style="margin: 0">');
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  const pages = new Map<string, PreviewPage>();
  return {
    take(design, projectDir = '') {
      const { lvglVersion, typographies } = design.project;
      // A page remembers fonts and images.
      const key = JSON.stringify([lvglVersion, typographies, Object.keys(design.images)]);
      // The page goes into the map before it has loaded, so a second call with the same key shares
      // it at once.
      const page = pages.get(key) ?? new PreviewPage(browser, sources.address);
      pages.set(key, page);
      return page.take(design, projectDir);
    },
    async close() {
      await browser.close();
      await sources.close();
    },
  };
}

/** Takes one picture after the other: it needs much longer to get the sources than to draw. */
class PreviewPage {
  /** Where the fonts lie of the design that it shows. */
  private projectDir = '';
  private readonly page: Promise<Page>;
  /**
   * The end of the queue. It never rejects, since take() stores it with the error swallowed.
   */
  private lastPicture: Promise<unknown> = Promise.resolve();

  constructor(browser: Browser, address: string) {
    this.page = this.open(browser, address);
  }

  private async open(browser: Browser, address: string): Promise<Page> {
    const page = await browser.newPage();
    // Both functions read projectDir when the page calls them, not when they are exposed, so they
    // follow the drawing under way.
    await page.exposeFunction('fontGetMetrics', (request: FontMetricsRequest) =>
      findFontMetrics(folders, { ...request, projectDir: this.projectDir }),
    );
    await page.exposeFunction('fontGetDataUrl', async ({ filePath }: { filePath: string }) => {
      // With projectDir "/tmp/x", "/project/assets/fonts/a.ttf" becomes
      // "/tmp/x/assets/fonts/a.ttf". A path without that folder stays as it is.
      const ownPath = filePath.replace(/^.*(?=\/assets\/fonts\/)/, this.projectDir);
      const options = { folders, systemFontFolders: [] };
      return { dataUrl: await fontDataUrl({ filePath: ownPath }, options) };
    });
    await page.goto(address);
    return page;
  }

  take(design: ShownDesign, projectDir: string): Promise<Picture> {
    const picture = this.lastPicture.then(() => this.draw(design, projectDir));
    // A failed drawing rejects for its own caller, but the next one still gets its turn.
    this.lastPicture = picture.catch(() => {});
    return picture;
  }

  private async draw(design: ShownDesign, projectDir: string): Promise<Picture> {
    const page = await this.page;
    const { width, height } = design.project.display;
    // Set only when this drawing's turn has come: any earlier, the one before it would look for
    // its fonts in the wrong folder.
    this.projectDir = projectDir;
    await page.setViewportSize({ width, height });
    // Playwright waits for the promise of this expression, so the screenshot comes after
    // showDesign has filled the body.
    await page.evaluate(`import('/src/testing/preview-page.tsx')
      .then(({ showDesign }) => showDesign(${JSON.stringify(design)}))`);
    const picture = await page.screenshot();
    // Without alpha there are three bytes for each pixel, as Picture wants them: 320 by 240 gives
    // 230400.
    return { width, height, pixels: await sharp(picture).removeAlpha().raw().toBuffer() };
  }
}
