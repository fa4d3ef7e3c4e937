/** A style value or a span font that names a typography begins with this. */
const typographyRefPrefix = 'typo:';

export function isTypographyRef(value: unknown): value is string {
  return typeof value === 'string' && value.startsWith(typographyRefPrefix);
}

export function toTypographyRef(id: string): string {
  return typographyRefPrefix + id;
}

export function typographyIdOfRef(value: unknown): string | undefined {
  return isTypographyRef(value) ? value.slice(typographyRefPrefix.length) : undefined;
}
