import { isCIdentifier } from '../naming/c-identifier.ts';
import { numberedName, uniqueNameNoCase } from '../naming/free-name.ts';
import type { ComponentDef } from './component-def.ts';

/** Begins the C names of all components, so no screen name may begin with it. */
export const componentSymbolPrefix = 'ui_comp_';

const newComponentBaseName = 'CustomContainer';

export function hasReservedComponentPrefix(name: string): boolean {
  return name.trim().toLowerCase().startsWith(componentSymbolPrefix);
}

/** What the generated functions of a component begin with. */
export function componentSymbol({ name }: ComponentDef): string {
  return `${componentSymbolPrefix}${name.toLowerCase()}`;
}

export function componentStructType(component: ComponentDef): string {
  return `${componentSymbol(component)}_t`;
}

/** The base with the smallest number from 1 that is free without regard to case. */
export function nextComponentName(
  components: readonly ComponentDef[],
  base = newComponentBaseName,
): string {
  const taken = new Set(components.map((component) => component.name.toLowerCase()));
  return numberedName(base, (name) => taken.has(name.toLowerCase()));
}

/** Why a component can't be called so beside the others. */
export function componentNameProblem(
  name: string,
  others: readonly ComponentDef[],
): 'invalidName' | 'duplicateName' | undefined {
  if (!isCIdentifier(name)) return 'invalidName';
  return isComponentNameTaken(name, others) ? 'duplicateName' : undefined;
}

export function isComponentNameTaken(name: string, components: readonly ComponentDef[]): boolean {
  return components.some((component) => component.name.toLowerCase() === name.toLowerCase());
}

export function sanitizeComponentName(text: string): string {
  const name = text.replace(/[^A-Za-z0-9_]/g, '_');
  if (/^_*$/.test(name)) return newComponentBaseName;
  return name.replace(/^(?=[0-9])/, '_');
}

/** Names of triggers and actions. */
export function isValidInterfaceName(name: string): boolean {
  return /^[A-Za-z][A-Za-z0-9_]*$/.test(name);
}

export function uniqueInterfaceName(names: readonly string[], wanted: string): string {
  return uniqueNameNoCase(wanted, new Set(names.map((name) => name.toLowerCase())));
}

/** May leave nothing. */
export function sanitizeTriggerName(text: string): string {
  return text
    .trim()
    .replace(/[^A-Za-z0-9_]/g, '_')
    .replace(/^[^A-Za-z]+/, '');
}
