import type { WidgetNode } from '../../model/widgets/widget-node.ts';
import { readColor } from './styles/css-colors.ts';
import { toNumber } from './styles/numbers.ts';

// A property as previews read it. Project files may hold any kind of value under any key.

export function textProp({ properties }: WidgetNode, key: string, fallback = ''): string {
  return String(properties[key] ?? fallback);
}

export function numberProp({ properties }: WidgetNode, key: string, fallback: number): number {
  return toNumber(properties[key], fallback);
}

export function boolProp({ properties }: WidgetNode, key: string, fallback: boolean): boolean {
  const value = properties[key];
  return typeof value === 'boolean' ? value : fallback;
}

export function colorProp({ properties }: WidgetNode, key: string, fallback: string): string {
  return readColor(properties[key]) ?? fallback;
}
