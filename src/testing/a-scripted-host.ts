import { afterEach, vi } from 'vitest';
import { type Api, apiOperations } from '../bridge/api.ts';
import { buildOperations } from '../bridge/build-operations.ts';
import { codegenOperations } from '../bridge/codegen-operations.ts';
import { projectExportOperations } from '../bridge/project-export-operations.ts';
import { projectOperations } from '../bridge/project-operations.ts';

/** The rest, such as the canvas and the log, the page's state asks for by itself. */
const followedOperations = {
  ...projectOperations,
  ...projectExportOperations,
  ...codegenOperations,
  ...buildOperations,
};

/**
 * A host for the page's actions, in a page without fields. Saving, generating, building and exporting succeed
 * where the script says nothing else. The host ends with the test.
 */
export function aScriptedHost(script: Partial<Api> = {}): { readonly asked: readonly string[] } {
  const asked: string[] = [];
  const operations = Object.keys(apiOperations).map((name) => {
    const isFollowed = name in followedOperations;
    const answer: unknown = script[name as keyof Api] ?? (async () => ({ success: isFollowed }));
    const operation = (...args: unknown[]) => {
      if (isFollowed) asked.push(name);
      return (answer as (...args: unknown[]) => unknown)(...args);
    };
    return [name, operation];
  });
  vi.stubGlobal('api', Object.fromEntries(operations));
  vi.stubGlobal('document', { activeElement: null });
  vi.stubGlobal('HTMLElement', class {});
  return { asked };
}

afterEach(() => {
  vi.unstubAllGlobals();
});
