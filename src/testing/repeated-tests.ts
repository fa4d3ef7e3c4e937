import { appendFileSync } from 'node:fs';
import type { Reporter, TestCase } from 'vitest/node';

/**
 * Names the tests that only passed when they were tried again, or else nobody would hear of them.
 * `npm test` names a file for them, and tells them at its end.
 */
export default class RepeatedTests implements Reporter {
  readonly #file = process.env.TARNWICK_REPEATED_TESTS;
  readonly #repeated: string[] = [];

  onTestCaseResult(test: TestCase): void {
    if (!test.diagnostic()?.flaky) return;
    const [error] = test.result().errors ?? [];
    const reason = error?.message.split('\n')[0] ?? '';
    this.#repeated.push(`${test.module.relativeModuleId} > ${test.fullName}: ${reason}\n`);
  }

  onTestRunEnd(): void {
    const text = this.#repeated.join('');
    if (this.#file) appendFileSync(this.#file, text);
    else if (text) console.log(`\nPassed only when tried again:\n${text}`);
  }
}
