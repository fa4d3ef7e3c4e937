import { chromium } from 'playwright-core';
import sharp from 'sharp';
import { createServer } from 'vite';
import type { FontMetricsRequest } from '../bridge/font-operations.ts';
import { findBrowser } from '../platform/shell/find-browser.ts';
import { findFontMetrics } from '../resources/fonts/font-metrics.ts';
import type { ShownDesign } from './preview-page.tsx';
import type { Picture } from './run-simulator.ts';

export interface PreviewPictures {
  /** Texts are as high as in the fonts of a folder, once they were converted there. */
  take(design: ShownDesign, fontDir?: string): Promise<Picture>;
  close(): Promise<void>;
}

/** What the design canvas shows of a screen. Needs no built application. */
export async function startPreviewPictures(): Promise<PreviewPictures> {
  const server = await createServer({
    // Or the editor would answer.
    appType: 'custom',
    server: { port: 0, hmr: false },
    logLevel: 'error',
  });
  server.middlewares.use('/preview', async (_, response) => {
    response.end(await server.transformIndexHtml('/preview', '<body style="margin: 0">'));
  });
  await server.listen();
  const browser = await chromium.launch({ executablePath: findBrowser(process.env) });
  const address = new URL('preview', server.resolvedUrls?.local[0]).href;
  return {
    async take(design, projectDir = '') {
      const { width, height } = design.project.display;
      const page = await browser.newPage({ viewport: { width, height } });
      await page.exposeFunction('fontGetMetrics', (request: FontMetricsRequest) =>
        findFontMetrics({ ...request, projectDir }),
      );
      await page.goto(address);
      await page.evaluate(`import('/src/testing/preview-page.tsx')
        .then(({ showDesign }) => showDesign(${JSON.stringify(design)}))`);
      const picture = await page.screenshot();
      await page.close();
      return { width, height, pixels: await sharp(picture).removeAlpha().raw().toBuffer() };
    },
    async close() {
      await browser.close();
      await server.close();
    },
  };
}
