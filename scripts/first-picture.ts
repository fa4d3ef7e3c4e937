import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import subsetFont from 'subset-font';
import type { Plugin } from 'vite';
import type { UiLanguage } from '../src/bridge/app-operations.ts';

const pageDir = 'dist/page';

/** The page comes with what it shows first, and its scripts only bring that to life. */
export const drawFirstPicture: Plugin = {
  name: 'draw-first-picture',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'firstPicture',
  async writeBundle({ dir = '' }) {
    type FirstPicture = typeof import('../src/app/first-picture.tsx');
    const source = pathToFileURL(join(dir, 'first-picture.js')).href;
    const { firstPicture } = (await import(source)) as FirstPicture;
    const page = readFileSync(join(pageDir, 'index.html'), 'utf8');
    const pictures = { 'zh-CN': firstPicture('zh-CN'), 'en-US': firstPicture('en-US') };
    const fonts = await fontsFor(Object.values(pictures).join('').replace(/<.*?>/g, ''));
    const pageIn = (language: UiLanguage) =>
      page
        .replace(/<link rel="stylesheet".*? href="(.+?)">/g, (_, path: string) => styleIn(path))
        .replace('<html lang="zh-CN">', `<html lang="${language}">`)
        .replace('</head>', `<style>${fonts}</style></head>`)
        .replace('<div id="root" inert>', (root) => root + pictures[language]);
    writeFileSync(join(pageDir, 'index.html'), pageIn('zh-CN'));
    writeFileSync(join(pageDir, 'en-US.html'), pageIn('en-US'));
  },
};

/** In the page itself: asking for a file would take longer than all that the sheet says. */
const styleIn = (path: string) => `<style>${readFileSync(join(pageDir, path), 'utf8')}</style>`;

/**
 * For systems without the page's fonts: the whole one comes with the rest of the page. It needs a
 * name of its own, or it would hide that one, whose weights are a range.
 */
async function fontsFor(text: string): Promise<string> {
  const faces = Object.entries({ 400: '400Regular', 600: '600SemiBold' }).map(
    async ([weight, name]) => {
      const font = `node_modules/@expo-google-fonts/noto-sans-sc/${name}/NotoSansSC_${name}.ttf`;
      const glyphs = await subsetFont(readFileSync(font), text, {
        targetFormat: 'woff2',
        noLayoutClosure: true,
      });
      const address = `data:font/woff2;base64,${glyphs.toString('base64')}`;
      return `@font-face{font-family:'First Picture';font-weight:${weight};src:url(${address})}`;
    },
  );
  return (await Promise.all(faces)).join('');
}

/** The first picture waits for its style sheets, and for no others. */
export const styleFirstPicture: Plugin = {
  name: 'style-first-picture',
  transformIndexHtml: (_, { bundle = {} }) => {
    const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
    const seen = new Set<string>();
    const stylesOf = (fileName: string): readonly string[] => {
      const chunk = chunks.find((one) => one.fileName === fileName);
      if (!chunk || seen.has(fileName)) return [];
      seen.add(fileName);
      return [...(chunk.viteMetadata?.importedCss ?? []), ...chunk.imports.flatMap(stylesOf)];
    };
    const start = chunks.find(({ name }) => name === 'start-editor-page');
    return stylesOf(start?.fileName ?? '').map((file) => ({
      tag: 'link',
      attrs: { rel: 'stylesheet', href: `/${file}` },
      // After that of the page itself.
      injectTo: 'head',
    }));
  },
};
