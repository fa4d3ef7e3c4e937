import type { WidgetNode } from '../../../model/widgets/widget-node.ts';

// A property as generated code takes it. Files may hold any kind of value under any key.

export function propString({ properties }: WidgetNode, key: string): string | undefined {
  const value = properties[key];
  return typeof value === 'string' ? value : undefined;
}

export function propNumber({ properties }: WidgetNode, key: string): number | undefined {
  const value = properties[key];
  return typeof value === 'number' ? value : undefined;
}

export function propBool({ properties }: WidgetNode, key: string, ifAbsent = false): boolean {
  const value = properties[key] ?? ifAbsent;
  return value === true || value === 1 || value === 'true';
}
