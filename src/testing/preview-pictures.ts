import { chromium } from 'playwright-core';
import sharp from 'sharp';
import type { FontMetricsRequest } from '../bridge/font-operations.ts';
import { findBrowser } from '../platform/shell/find-browser.ts';
import { findFontMetrics } from '../resources/fonts/font-metrics.ts';
import type { ShownDesign } from './preview-page.tsx';
import type { Picture } from './run-simulator.ts';
import { serveSources } from './serve-sources.ts';

export interface PreviewPictures {
  /** Texts are as high as in the fonts of a folder, once they were converted there. */
  take(design: ShownDesign, fontDir?: string): Promise<Picture>;
  close(): Promise<void>;
}

/** What the design canvas shows of a screen. */
export async function startPreviewPictures(): Promise<PreviewPictures> {
  const sources = await serveSources('<body style="margin: 0">');
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  return {
    async take(design, projectDir = '') {
      const { width, height } = design.project.display;
      const page = await browser.newPage({ viewport: { width, height } });
      await page.exposeFunction('fontGetMetrics', (request: FontMetricsRequest) =>
        findFontMetrics({ ...request, projectDir }),
      );
      await page.goto(sources.address);
      await page.evaluate(`import('/src/testing/preview-page.tsx')
        .then(({ showDesign }) => showDesign(${JSON.stringify(design)}))`);
      const picture = await page.screenshot();
      await page.close();
      return { width, height, pixels: await sharp(picture).removeAlpha().raw().toBuffer() };
    },
    async close() {
      await browser.close();
      await sources.close();
    },
  };
}
