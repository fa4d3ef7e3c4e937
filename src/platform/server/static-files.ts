import { readFile } from 'node:fs/promises';
import type { ServerResponse } from 'node:http';
import { extname } from 'node:path';
import { pageLooksKeys } from '../../bridge/page-looks.ts';
import { resolveInside } from '../files/resolve-inside.ts';

/** Answers with a file of the folder, or that there is none. */
export async function sendFile(
  response: ServerResponse,
  folder: string,
  path: string,
): Promise<void> {
  send(response, path, await readInside(folder, path));
}

/**
 * Answers with the folder's page as it will look, in the user's language and theme. What it kept
 * in its browser stands in an element of its own.
 */
export async function sendPage(
  response: ServerResponse,
  folder: string,
  kept: Readonly<Record<string, string>>,
): Promise<void> {
  const { [pageLooksKeys.language]: language, [pageLooksKeys.theme]: theme = '' } = kept;
  const page =
    (await readInside(folder, `${language}.html`)) ?? (await readInside(folder, 'index.html'));
  const html = String(page).replace(
    '<html',
    /^\w+$/.test(theme) ? `$& data-theme="${theme}"` : '$&',
  );
  // No text in it can end the element.
  const json = JSON.stringify(kept).replaceAll('<', '\\u003c');
  const storage = `<script type="application/json" id="kept-storage">${json}</script>`;
  send(response, 'index.html', page && html + storage);
}

function send(response: ServerResponse, path: string, content?: string | Buffer): void {
  if (!content) {
    response.writeHead(404).end();
    return;
  }
  response
    .writeHead(200, {
      'Content-Type': contentTypes[extname(path)] ?? 'application/octet-stream',
      // The build names these after their content, and the browser keeps them compiled.
      'Cache-Control': path.startsWith('assets/') ? 'max-age=31536000, immutable' : 'no-cache',
    })
    .end(content);
}

async function readInside(folder: string, path: string): Promise<Buffer | undefined> {
  try {
    return await readFile(resolveInside(folder, path));
  } catch {
    return undefined;
  }
}

const contentTypes: Readonly<Record<string, string>> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.webp': 'image/webp',
  '.woff2': 'font/woff2',
  '.ttf': 'font/ttf',
  '.wasm': 'application/wasm',
};
