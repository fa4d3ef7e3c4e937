/** The C constant of a translation key. */
export function keyEnumName(key: string): string {
  return `KEY_${upperCaseName(key, 'K_')}`;
}

/** The C constant of a language. */
export function langEnumName(code: string): string {
  return `ORV_LANG_${upperCaseName(code, 'L_')}`;
}

function upperCaseName(text: string, digitPrefix: string): string {
  const name = text.replace(/[^A-Za-z0-9_]/g, '_').toUpperCase();
  return /^\d/.test(name) ? digitPrefix + name : name;
}
