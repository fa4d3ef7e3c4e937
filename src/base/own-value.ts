/**
 * What a record has under a key that comes from a project file. Without this, every record would
 * have something under `constructor`.
 */
export function ownValue<T>(record: Readonly<Record<string, T>>, key: string): T | undefined {
  return Object.hasOwn(record, key) ? record[key] : undefined;
}
