import { within } from '../../assistant/within.ts';

/** Work on a page, which would otherwise keep all further figures waiting when the page hangs. */
export async function inTime<T>(timeoutMs: number, work: Promise<T>): Promise<T> {
  const answer = await within(timeoutMs, work);
  if (answer === undefined) throw new Error(`the page took longer than ${timeoutMs / 1000} s`);
  return answer;
}
