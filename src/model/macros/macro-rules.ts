import type { MacroDef } from './macro-def.ts';

export function isValidMacroName(name: string): boolean {
  return /^[A-Z_][A-Z0-9_]*$/.test(name);
}

/** A system macro is a 32-bit number, a user macro whatever fits on the rest of its line. */
export function isValidMacroValue(value: string, kind: MacroDef['kind'] = 'user'): boolean {
  if (value === '') return true;
  // A backslash at the end would draw the next line of the C file into the macro.
  if (kind === 'user') return !/[\r\n]|\/\/|\/\*|\\\s*$/.test(value);
  const number = /^(\d+|0x[0-9a-f]+)[ul]{0,3}$/i.exec(value)?.[1];
  return number !== undefined && Number(number) <= 0xffffffff;
}

export interface MacroIssue {
  readonly code: 'name-empty' | 'name-invalid' | 'name-duplicate' | 'value-invalid';
  readonly name: string;
}

/** A name that stands there more than twice is still reported once. */
export function validateMacros(macros: readonly MacroDef[]): readonly MacroIssue[] {
  const timesMet = new Map<string, number>();
  return macros.flatMap(({ name, value, kind }) => {
    const earlier = timesMet.get(name) ?? 0;
    timesMet.set(name, earlier + 1);
    const issues: MacroIssue[] = [];
    if (name.trim() === '') issues.push({ code: 'name-empty', name });
    else if (!isValidMacroName(name)) issues.push({ code: 'name-invalid', name });
    else if (earlier === 1) issues.push({ code: 'name-duplicate', name });
    if (!isValidMacroValue(value, kind)) issues.push({ code: 'value-invalid', name });
    return issues;
  });
}
