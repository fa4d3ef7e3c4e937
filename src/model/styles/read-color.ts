/**
 * A stored colour as "#rrggbb". Nothing for any other text: in CSS it could do more than colour
 * something.
 */
export function readColor(value: unknown): string | undefined {
  if (typeof value === 'number') {
    const digits = Math.max(0, Math.trunc(value)).toString(16).slice(-6);
    return `#${digits.padStart(6, '0')}`;
  }
  if (typeof value !== 'string') return undefined;
  const digits = /^(?:#|0x)?([\da-f]{3}|[\da-f]{6})$/i.exec(value.trim())?.[1];
  if (!digits) return undefined;
  return `#${digits.length === 3 ? digits.replace(/./g, '$&$&') : digits}`;
}
