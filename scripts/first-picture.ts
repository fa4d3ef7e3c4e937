import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type { HtmlTagDescriptor, Plugin } from 'vite';
import type { UiLanguage } from '../src/bridge/app-operations.ts';

/** The page comes with what it shows first, and its scripts only bring that to life. */
export const drawFirstPicture: Plugin = {
  name: 'draw-first-picture',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'firstPicture',
  async writeBundle({ dir = '' }) {
    type FirstPicture = typeof import('../src/app/first-picture.tsx');
    const source = pathToFileURL(join(dir, 'first-picture.js')).href;
    const { firstPicture } = (await import(source)) as FirstPicture;
    const page = readFileSync('dist/page/index.html', 'utf8');
    const pageIn = (language: UiLanguage) =>
      page
        .replace('<html lang="zh-CN">', `<html lang="${language}">`)
        .replace('<div id="root" inert>', (root) => root + firstPicture(language));
    writeFileSync('dist/page/index.html', pageIn('zh-CN'));
    writeFileSync('dist/page/en-US.html', pageIn('en-US'));
  },
};

/** The browser fetches all that the first picture and its life need at once, side by side. */
export const preloadEditor: Plugin = {
  name: 'preload-editor',
  transformIndexHtml: (_, { bundle = {} }) => {
    const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
    const needed = new Set<(typeof chunks)[number]>();
    const add = (fileName: string) => {
      const chunk = chunks.find((one) => one.fileName === fileName);
      if (!chunk || needed.has(chunk)) return;
      needed.add(chunk);
      chunk.imports.forEach(add);
    };
    for (const { name, fileName, isEntry, imports } of chunks) {
      // The page itself names its first script.
      if (isEntry) imports.forEach(add);
      if (name === 'start-editor-page') add(fileName);
    }
    const styles = [...needed].flatMap((chunk) => [...(chunk.viteMetadata?.importedCss ?? [])]);
    return [
      ...styles.map((file) => link({ rel: 'stylesheet', href: `/${file}` })),
      // As modules the browser would compile them before it paints.
      ...[...needed].map(({ fileName }) =>
        link({ rel: 'preload', as: 'script', crossorigin: true, href: `/${fileName}` }),
      ),
    ];
  },
};

/** After the page's first script and style sheet. */
const link = (attrs: HtmlTagDescriptor['attrs']): HtmlTagDescriptor => ({
  tag: 'link',
  attrs,
  injectTo: 'head',
});
