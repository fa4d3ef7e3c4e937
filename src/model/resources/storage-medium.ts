import { newId } from '../../base/ids.ts';
import { record, required, text, type ValueOf } from '../project/record-kinds.ts';

/** A drive of the product that holds images or fonts: letter, ":/", root folder, path. */
export type StorageMedium = ValueOf<typeof storageMedium>;

export const storageMedium = record({
  id: required(text, newId),
  name: required(text, ''),
  /** One of A-Z, a-z, 0-9; unique. */
  letter: required(text, ''),
  rootDir: required(text, ''),
});
