import { expect, test, vi } from 'vitest';
import type { CodegenRequest } from '../../../bridge/codegen-operations.ts';
import { aScriptedHost } from '../../../testing/a-scripted-host.ts';
import { whenAsked } from '../../../testing/a-user.ts';
import { aProject } from '../../../testing/records.ts';
import { setWarningSuppressed } from '../../state/warnings.ts';
import { GifMemoryDialog } from '../dialogs/build/gif-memory-dialog.tsx';
import { confirmGifMemory } from './build-questions.ts';

test('the user decides about a design that needs too much memory, until they turn that off', async () => {
  const storage = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => storage.get(key) ?? null,
    setItem: (key: string, value: string) => storage.set(key, value),
  });
  const request: CodegenRequest = { project: aProject(), projectDir: '/work' };
  const heapWarning = { requiredKb: 9, budgetKb: 8, strategy: 'resource', screens: [] } as const;
  aScriptedHost({ codegenCheckGifMemory: async () => ({ warning: null, heapWarning }) });
  whenAsked(GifMemoryDialog, false);
  expect(await confirmGifMemory(request)).toBe(false);
  setWarningSuppressed('gifMemory', true);
  expect(await confirmGifMemory(request)).toBe(true);
});
