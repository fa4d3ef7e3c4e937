import type { IncomingMessage } from 'node:http';

/** The JSON of a request. Throws for what is none, and gives "too-large" for more than so many bytes. */
export async function readBody(
  request: IncomingMessage,
  maxBytes: number,
): Promise<{ readonly json: unknown } | 'too-large'> {
  const chunks: Buffer[] = [];
  let size = 0;
  // Who sends too much still gets an answer.
  const pieces: AsyncIterable<Buffer> = request.iterator({ destroyOnReturn: false });
  for await (const chunk of pieces) {
    size += chunk.length;
    if (size > maxBytes) return 'too-large';
    chunks.push(chunk);
  }
  return { json: JSON.parse(Buffer.concat(chunks).toString()) };
}
