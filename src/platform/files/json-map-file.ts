/*
 * Narrows the general JSON file functions to files whose top level is a record with values of any
 * kind.
 */
import { isRecord } from '../../base/is-record.ts';
import { changeJsonFile, type JsonContent, readJsonFile } from './json-file.ts';

export type JsonMap = Readonly<Record<string, unknown>>;

export const readJsonMap = (path: string): Promise<JsonMap> => readJsonFile(path, anyMap);

/**
 * The change must return a new map: one altered in place is still the same object, and nothing is
 * written.
 */
export const changeJsonMap = (path: string, change: (map: JsonMap) => JsonMap): Promise<JsonMap> =>
  changeJsonFile(path, anyMap, change);

const anyMap: JsonContent<JsonMap> = {
  empty: {},
  accept: (json) => (isRecord(json) ? json : undefined),
};
