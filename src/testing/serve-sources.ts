import { createServer } from 'vite';

export interface ServedSources {
  /** The address of a page that can import the sources. */
  readonly address: string;
  close(): Promise<void>;
}

/** Needs no built application. */
export async function serveSources(body = '<body>'): Promise<ServedSources> {
  const server = await createServer({
    // Or the editor would answer.
    appType: 'custom',
    server: { port: 0, hmr: false },
    logLevel: 'error',
  });
  server.middlewares.use('/page', async (_, response) => {
    response.end(await server.transformIndexHtml('/page', body));
  });
  await server.listen();
  return {
    address: new URL('page', server.resolvedUrls?.local[0]).href,
    close: () => server.close(),
  };
}
