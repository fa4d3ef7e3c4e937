import { isRecord, type UnknownRecord } from '../base/is-record.ts';
import type { PageMessage } from './messages.ts';

// Whoever edits a project sends it to the host after each pause, and mostly one screen of hundreds is
// another one. Both ends of a connection remember the screens and components that were sent last:
// those that are the same go as their numbers. None of them is ever changed in place.

const lists = ['screens', 'components'];

/** What goes in place of a list: the number of each item that was sent before, or the item itself. */
interface PackedList {
  readonly packed: readonly (number | { readonly number: number; readonly item: unknown })[];
}

/** The page's end. */
export class ListSender {
  readonly #numbers = new Map<string, ReadonlyMap<unknown, number>>();
  #lastNumber = 0;

  /** Has the message sent. What could not be sent isn't known on the other end, so all goes anew. */
  send(message: PageMessage, send: (packed: PageMessage) => void): void {
    try {
      send(
        mapLists(message, (list, name) => (Array.isArray(list) ? this.#pack(list, name) : list)),
      );
    } catch (error) {
      this.#numbers.clear();
      throw error;
    }
  }

  #pack(list: readonly unknown[], name: string): PackedList {
    const known = this.#numbers.get(name);
    const numbers = new Map<unknown, number>();
    const packed = list.map((item) => {
      const number = known?.get(item) ?? ++this.#lastNumber;
      numbers.set(item, number);
      return known?.has(item) ? number : { number, item };
    });
    this.#numbers.set(name, numbers);
    return { packed };
  }
}

/** The host's end. What was sent once stays the same object. */
export class ListReceiver {
  readonly #items = new Map<string, ReadonlyMap<number, unknown>>();

  /** Throws when an item is missing: a project must never be saved without it. */
  unpack = (message: PageMessage): PageMessage =>
    mapLists(message, (list, name) =>
      isRecord(list) && 'packed' in list ? this.#unpack(list as unknown as PackedList, name) : list,
    );

  #unpack({ packed }: PackedList, name: string): readonly unknown[] {
    const known = this.#items.get(name);
    const items = new Map<number, unknown>();
    const list = packed.map((entry) => {
      const isKnown = typeof entry === 'number';
      const number = isKnown ? entry : entry.number;
      if (isKnown && !known?.has(number)) throw new Error(`${name} lack number ${number}`);
      const item = isKnown ? known?.get(number) : entry.item;
      items.set(number, item);
      return item;
    });
    this.#items.set(name, items);
    return list;
  }
}

type Change = (list: unknown, name: string) => unknown;

/** A project is an argument, or a field of one. */
function mapLists(message: PageMessage, change: Change): PageMessage {
  if (!('args' in message)) return message;
  const args = message.args.map((arg) =>
    isRecord(arg) && isRecord(arg.project)
      ? { ...arg, project: mapProject(arg.project, change) }
      : isRecord(arg)
        ? mapProject(arg, change)
        : arg,
  );
  return { ...message, args };
}

function mapProject(project: UnknownRecord, change: Change): UnknownRecord {
  if (!('projectInfo' in project)) return project;
  const changed = lists
    .filter((name) => name in project)
    .map((name) => [name, change(project[name], name)]);
  return { ...project, ...Object.fromEntries(changed) };
}
