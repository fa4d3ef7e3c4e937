import type { ListItem } from './widget-lists.ts';

/** A list item whose type is one that LVGL can show. */
export interface NormalListItem extends ListItem {
  readonly type: ListItemType;
}

export type ListItemType = 'text' | 'symbol' | 'image' | 'button';

export const defaultListItems: readonly NormalListItem[] = [
  { type: 'text', text: 'File' },
  { type: 'symbol', text: 'New', symbol: '\uF15B' },
  { type: 'symbol', text: 'Open', symbol: '\uF07B' },
  { type: 'symbol', text: 'Save', symbol: '\uF0C7' },
  { type: 'symbol', text: 'Delete', symbol: '\uF00D' },
];

export function listItemsOrDefault(items: unknown): readonly NormalListItem[] {
  const normalized = normalizeListItems(items);
  return normalized.length > 0 ? normalized : defaultListItems;
}

/** Reads the field as project files may hold it: older ones have plain texts. */
export function normalizeListItems(items: unknown): readonly NormalListItem[] {
  return Array.isArray(items) ? items.map(normalizeListItem) : [];
}

function normalizeListItem(item: string | Partial<ListItem>): NormalListItem {
  if (typeof item === 'string') return { type: 'text', text: item };
  return { ...item, type: isIconType(item.type) ? item.type : 'text', text: item.text ?? '' };
}

function isIconType(type?: string): type is ListItemType {
  return type === 'symbol' || type === 'image' || type === 'button';
}

/** Whether something stands before the text. */
export function isIconListItem(item: NormalListItem): boolean {
  return item.type !== 'text';
}

/** The size at which an item's image is drawn. Absent: its own size. */
export function listItemImageSize({
  imageW = 0,
  imageH = 0,
}: ListItem): { width: number; height: number } | undefined {
  if (imageW <= 0 || imageH <= 0) return undefined;
  return { width: Math.round(imageW), height: Math.round(imageH) };
}
