import { essential, oneOf, record, required, text, type ValueOf } from '../project/record-kinds.ts';

export type MacroResource = ValueOf<typeof macroResource>;

const macroResource = record({
  type: essential(oneOf('image', 'font')),
  ref: essential(text),
  /** Absent: the base macro of the resource. */
  variant: text,
});

/** A C macro of the project. */
export type MacroDef = ValueOf<typeof macroDef>;

export const macroDef = record({
  name: required(text, ''),
  value: required(text, ''),
  /** System macros are kept in step with the resources that lie at an address. */
  kind: required(oneOf('user', 'system'), 'user'),
  resource: macroResource,
});
