import { z } from 'zod';
import { statusKinds } from '../color.ts';
import { designIconNames, iconNamesText } from '../icons.ts';

// What the parameters of many parts have in common.

export const iconParam = (description: string) =>
  z.enum(designIconNames).describe(`${description} ${iconNamesText}`);

/** A screen that the part opens. It has to exist when the part is drawn. */
export const screenParam = (description: string) => z.string().min(1).describe(description);

export const statusParam = (description: string) => z.enum(statusKinds).describe(description);
