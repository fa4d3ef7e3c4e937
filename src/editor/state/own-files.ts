import type { GeneratedFile } from '../../bridge/codegen-operations.ts';
import { hostApi } from './host-api.ts';
import { projectDirOf } from './project-paths.ts';

/** The user's own files as they lie on disk. None when nobody can read them. */
export async function readOwnFiles(projectFilePath: string): Promise<readonly GeneratedFile[]> {
  const reading = hostApi()?.codegenReadCustomFiles(projectDirOf(projectFilePath));
  return (await reading?.catch(() => undefined)) ?? [];
}

/**
 * The names in C code. Members of structs have in front of them what they are reached by, and texts that
 * a function gets first have the function: "->ok", "home.ok", "kz54_load_screen("home".
 */
export function namesInCode(code: string): readonly string[] {
  return [...code.matchAll(namePattern)].map(([name, lead = '']) => lead.replace(/\s/g, '') + name);
}

const namePattern = /(?<=(->|\w+\s*\.|\w+\s*\(\s*")?\s*)\w+/g;
