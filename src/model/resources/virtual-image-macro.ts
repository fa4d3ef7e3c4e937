import type { MacroDef } from '../macros/macro-def.ts';
import { variantMacroName } from '../macros/resource-macro-names.ts';

/** Names the address of an image that lies outside the program. */
export interface VirtualImageMacro {
  readonly macro: string;
  /** The macro table may not hold the macro yet. */
  readonly placeholder?: true;
  readonly address: string;
}

/** Where many boards map their external flash. */
const defaultVirtualAddress = '0x24000000';

/** The macro of the image itself, or that of a variant, which may have one of its own. */
export function resolveVirtualImageMacro(
  baseMacro: string,
  variantKey: string | undefined,
  variantMacro: string | undefined,
  macros: readonly MacroDef[],
): VirtualImageMacro {
  const ownMacro = variantKey ? variantMacro : baseMacro;
  const macro = ownMacro ?? variantMacroName(baseMacro, variantKey ?? '');
  const address = macros.find(({ name }) => name === macro)?.value.trim() || defaultVirtualAddress;
  return ownMacro ? { macro, address } : { macro, placeholder: true, address };
}
