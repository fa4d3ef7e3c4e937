/** Whether a border stands on this side, such as "LEFT". It does on all sides unless told otherwise. */
export function isBorderSide(side: unknown, name: string): boolean {
  const named = String(side ?? 'FULL').split('|');
  return named.includes('FULL') || named.includes(name);
}
